/*
 * Reads the game's basic tables from three messages, one for each internal method. Each message
 * begins with an int that goes to vcMap, vcSkill or vcItem, and the tables follow in a fixed order
 * without separators. Many records carry no id of their own: their position in the list becomes
 * the id, so the order of entries matters as much as the order of fields.
 */
using System.Globalization;

namespace Kessar;

// Maps, NPCs, monsters, classes with their skills, and items.
public partial class DownloadPopupQor
{
    const float TOP_SPEED = 4;
    const int UNUSED_NPC_BYTES = 3 * sizeof(short);

    internal static void readMap(DataReader d)
    {
        d.take(d.readInt(), v => vcMap = v);
        d.take(d.readList(d.readUnsignedByte(), d.readUTF), v => LoadMapgame.listNameMap = v);
        // The index i serves as the NPC's id, since the record itself begins with the name.
        d.take(d.readList(d.readByte(), i => readNpc(d, i)), v => ManagerDataGame.listNpcTemplate = v);
        d.take(d.readList(d.readUnsignedByte(), i => new MonsterGameTemplate
        {
            templateId = (short)i,
            type = d.readByte(),
            name = d.readUTF(),
            hp = d.readInt(),
            rangeMove = d.readByte(),
            speed = d.readByte(),
        }), v => ManagerDataGame.listMonsterTemplate = v);
    }

    static NpcGameTemplate readNpc(DataReader d, int id)
    {
        string name = d.readUTF();
        // Three shorts, six bytes, stand between name and menu. They must be consumed, or the page
        // count would be taken from the wrong byte.
        d.skip(UNUSED_NPC_BYTES);
        (string text, sbyte icon)[][] pages = d.readList(d.readByte(), () => d.readList(d.readByte(), () => (d.readUTF(), d.readByte())));
        // The menu is split into texts and icons with the same page and entry indices. The four
        // shorts are read here, after the pages, in the order of the initializer.
        return new()
        {
            npcTemplateId = id,
            name = name,
            menu = Array.ConvertAll(pages, page => Array.ConvertAll(page, entry => entry.text)),
            icon = Array.ConvertAll(pages, page => Array.ConvertAll(page, entry => entry.icon)),
            idImgHead = d.readShort(),
            idImgBody = d.readShort(),
            dxImgHead = d.readShort(),
            dyImgHead = d.readShort(),
        };
    }

    internal static void readSkill(DataReader d)
    {
        d.take(d.readInt(), v => vcSkill = v);
        // Kept in a local because the skills further on refer to these options by their index.
        SkillOPTTemplate[] options = d.readList(d.readByte(), i => new SkillOPTTemplate { id = i, name = d.readUTF() });
        d.take(options, v => ManagerDataGame.listSkillOPTTemplates = v);
        d.take(d.readList(d.readUnsignedByte(), i => new ClassChar
        {
            classId = i,
            name = d.readUTF(),
            skillTemplates = d.readList(d.readByte(), () => readSkillTemplate(d, options)),
        }), v => ManagerDataGame.listClasss = v);
    }

    static SkillTemplate readSkillTemplate(DataReader d, SkillOPTTemplate[] options)
    {
        // Created before its skills, so that each of them can point back to it.
        SkillTemplate template = new()
        {
            isLock = d.readBool(),
            id = (short)d.readUnsignedByte(),
            name = d.readUTF(),
            maxPoint = d.readByte(),
            type = d.readByte(),
            iconId = d.readShort(),
            des = d.readUTF(),
        };
        // The last byte of an option is an index into the options read earlier; one outside that
        // array throws.
        template.skills = d.readList(d.readByte(), () => new Skill
        {
            template = template,
            skillId = d.readShort(),
            point = d.readByte(),
            level = d.readUnsignedByte(),
            manaUse = d.readShort(),
            coolDown = d.readInt(),
            speed = readSpeed(d.readUTF()),
            dx = d.readShort(),
            dy = d.readShort(),
            maxFight = d.readByte(),
            options = d.readList(d.readByte(), () => new SkillOPT { param = d.readShort(), optionTemplate = options[d.readByte()] }),
        });
        // Besides staying in the template's array, each skill is handed to ManagerDataGame singly.
        foreach (Skill skill in template.skills) d.take(skill, ManagerDataGame.addSkill);
        return template;
    }

    /// <summary>"1.5" and "15" are both 1.5; a single digit is whole.</summary>
    static float readSpeed(string text)
    {
        // Without the point the digits count tenths: "1.5" becomes 15 and then 1.5. A single digit
        // gets a zero first, so "2" becomes 20 and then 2.
        string digits = text.Replace(".", "");
        float tenths = float.Parse(digits.Length == 1 ? digits + "0" : digits, CultureInfo.InvariantCulture);
        // "45" would be 4.5 and is cut to 4.
        return Math.Min(tenths / 10, TOP_SPEED);
    }

    internal static void readItem(DataReader d)
    {
        d.take(d.readInt(), v => vcItem = v);
        d.take(d.readList(d.readUnsignedByte(), i => new ItemOptionTemplate { id = i, name = d.readUTF(), type = d.readByte() }),
            v => ManagerDataGame.listItemOPTTemplates = v);
        // The count is a short here, unlike the byte for the options, and the index becomes the
        // item's id.
        d.take(d.readList(d.readShort(), i => readItemTemplate(d, (short)i)), v => Array.ForEach(v, ManagerDataGame.addSkillTemplate));
    }

    /// <summary>
    /// Named arguments are evaluated as written, and the initializer only after them, so this text
    /// order is the record's order. Sorting the arguments differently would misread the message.
    /// </summary>
    static ItemGameTemplate readItemTemplate(DataReader d, short id) =>
        new(id, type: d.readByte(), gender: d.readByte(), name: d.readUTF(), description: d.readUTF(), level: (short)d.readUnsignedByte(),
            iconID: d.readShort(), part: d.readShort(), isUpToUp: d.readBool())
        {
            genera = d.readByte(),
            isUseMuti = d.readBool(),
        };
}
