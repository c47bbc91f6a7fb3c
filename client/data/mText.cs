using System.Globalization;

namespace Kessar;

/// <summary>Every fixed text of the game in the chosen language. Read the fields when you show them: each load puts new arrays here.</summary>
public static class mText
{
    public const sbyte L_VN = 0, L_EN = 1, L_TH = 2;

    /// <summary>-1 until the player has chosen a language.</summary>
    public static sbyte lang = -1;

    static readonly TextTable texts = new("texts.tsv");
    static readonly int reviewTexts = Array.IndexOf(texts.languages, "review");
    static readonly Dictionary<string, string> comparedFields = texts.comparedFields();

    public static string
        rate2phut, all_set, thuong, hang_vip, ban_da_dat, soNguoiDat, player_win_old, booked, win,
        haiPhutMayman, thamGia, thachDau, thongTin, noThuong, cuoiCauHoi, choSuDungPhu, xinCho, wait, can, diChuyenDen,
        conRoi, news, CLOSE, hideTab, auto, khoa, canThachDau, moKhoa, muaThem, on, off, config, delete, view,
        tiepTuc, suDung, sapXep, boItem, tachItem, YES, layRa, boRa, rutXu, catXu, chuyenXu, catVao, sale, banNhieu, buy,
        muaNhieu, khong, chat, ok, searchDaiLy, voiGia, thuNghiem, hoTong, cong, congNhieu, diemTiemNang,
        diemKyNang, dongY, cancel, list, thanhTich, max, tichLuy, connecting, chuaHoanThanh, timeHoanThanh,
        tinhThanDongDoi, select, diDen, khongCoDuongDi, unSelect, gan, ketQua, danhGia, Level, level, banCoMuonTHoat, doiTen,
        serverDisconnect, taoCharMoi, tenNhanVat, tenNguoiMuonKetBan, troThanhBanBe, close, nhanThuong,
        ruongThyLuyen, hanhTrangDaDuocMoRong, khoangCachQuaXa, trongThuong, quanNhapMon, veHocVien, vinhVien,
        chuaCuongHoa, koTheCuongHoa, dungVPDatBiet, luyen, luyenDaThanhCOng, luyenThatBai, BEGIN, lat10Lan,
        CHANGE, CELL, CELLS, chonVuKhiDeSuDung, chonSachVoCong, muaSachVoCong, chonThucAnDeSuDung, sell, inviteGTChien_1,
        inviteGTChien_2, khongCoPhanThan, LOCK1, CRYSTALOUT, COINLOCKNEED, PERCENT, PERCENT1, REMOVEVP, ADDKEY,
        ADD, EXP, CREATE, LOCKED, KILL, KILLBOSS, KILLBOSS1, KILLBOSS2, KILLBOSS3, NOLOCK, EXPIRES, NGUOI_BAN,
        PRICE_BUY, priceSell, XU_CLAN, GOLD, NO_CLAN, LEVELNEXT, LEVELNOW, LEVELMAX, toiDa, LEVELEDMAX, LEVELNEED,
        CLASSNEED, ME_TASK, TASK_RECEIVE, Nhan_nv_tai, nvTuanHoan, WHITE_PARTY, BLACK_PARTY, NEUTRAL, TEAM,
        xinVao, khongCoNhom, khongCoYeuCau, khongCoKeThu, daHetHan, oKhuVucKhac, chonNguoiDeXem,
        tienCuoc, capNgan, khoaMucTieu, boKhoaMucTieu, oQuaXa, khongTheChon, tatAutoDeChon,
        FINDTEAM, PK_NOW, NO_FRIEND, CONFIRM_FRIEND, FRIEND_ADDED, FRIEND_ADDED1, YOU_ADD, TO_LIST, YOU_AND,
        NUMBER, YOU_WIN, YOU_LOST, TEST_END, CUU_SAT, hoiCuuSat, POTENTIAL_POINT, SKILL_POINT, NOT_ENOUGH_MP, SUN_PARTY,
        MOON_PARTY, ONLY_NO_LOCK, ONLY_NO_EXPIRE, ONLY_CRYSTAL, ONLY_UPGRADE, ONLY_CONVERT, ITEM_NOT_CUONG_HOA,
        ITEM_NOT_KHAM_NGOC, BODY_MAXUPGRADE, ONLY_BODY, TRADE_FULL, DA_FULL, NOT_ENOUGH_POINT, NOT_INPUT_POINT,
        NOT_INPUT_NAME, INPUT_POINT, INPUT_COIN, INPUT_QUANTITY, map, FULL_TRADE, SALEITEMGEM,
        SALEITEMTRUCLUYEN, XU, xuThuong, YEN, LUONG, MOVETOBAG, CLEAR_CLAN_TYPE, MOVE_OUT_CLAN, MOVE_OUT_CLAN1,
        soLuong, moiCai, muaToiDa1000, quyenTrucDaChon, tatAutoTruoc, dayHP, dayMP, chuaDatLevel, quaMuoiNghin, quaSoLuongDangCo, nhapDungSoLuong,
        LOCKITEM, coMuonBo_1, CONFIRMSALEITEM, NOT_INPUT_COIN, RECEIVE, NOT_INPUT_QUANTITY, NOT_SALE_UPGRADE,
        NOT_ENOUGH_COIN_IN1, NOT_ENOUGH_COIN_IN, NOT_ENOUGH_COIN_OUT, NOT_ENOUGH_QUANTITY, MONTH, WEEK, DAY,
        HOUR, SECOND, MINUTE, MAX_FIGHT, RANGE_ATTACK, MANA_USE, TIME_LOOP, NOT_ENOUGH_UPPEARL, BODY_ERROR,
        NO_ONE, LEVEL_ENOUGH, UP_MAX, DA_SAU_LUYEN_SE_BI_KHOA, NGOC_SAU_LUYEN_SE_BI_KHOA, KHONG_DU_XU_LUYEN_DA,
        KHONG_DU_YEN_LUYEN_NGOC, KHONG_DU_XU_LUYEN_NGOC, CO_LEVEL_CAO_HON, NOT_ENOUGH_GOLD_UPGRADE,
        NOT_ENOUGH_COIN_UPGRADE, PERCENT_BIG, KHONG_DU_YEN, CUONGHOA_TRANG_BI_SE_KHOA, BAN_CO_MUON_THAO_NGOC_KO,
        BAN_CO_CHAC_MUON_GOT_NGOC, GOT_NGOC_THANH_CONG, NOT_UPGRADE, BAG_FULL, CONFIRMSPLIT, CONFIRMCONVERT,
        INVITETRADE, INVITECLAN, PLEASECLAN, INVITETEST, INVITETESTDUN_0, INVITETESTDUN_1, nhom0, nhom1, nhom2,
        INVITEFRIEND, INVITEPARTY, PLEASE_PARTY, CONVERT_OK, ZONE, CHANNEL_SHORT, ZONE_SHORT, ZONE_LETTER, HYPNOTISED, POPULATION, PARTY, NOT_IN_PARTY, COUNT,
        NOT_IN_CLAN, vaoGiaToc, CLAN_BOX, SKILL_FAIL, WEAPON_EMPTY, ITEM_LOCK, ITEM_SELL, MONEY_SELL, EFF_REMOVE,
        NOT_ENOUGH_LEVEL, MP_EMPTY, HP_EMPTY, ZONE_HERE, TASK_INPUT_CLASS, CREATE_TEAM, OUT_TEAM, TEAMLEADER,
        LOCK_TEAM, UNLOCK_TEAM, INPUT_TEAM, REFRESH, NOT_TEAM, EMPTY_INFO, EMPTY_CLAN, NOT_TEAM_MAP,
        CLAN_SORTTYPE, TEAMLEADER_CHANGE, MOVEOUT_ME, PT, ADDNEW, WEAPON_FAIL, CONFIRM_REMOVE_FRIEND,
        SET_TYPE_CLAN, CLEAR_TYPE_CLAN, FIRED_CLAN, koDu10Phieu, GET_KEY, NHUONG_TOC, HAND_OVER_CLAN, ALERT_MOVETO, LIST_FRIEND,
        LEARN_SKILL, INPUT_CLAN_TEXT, INPUT_CLAN_MONEY, INPUT_CLAN_CONTRIBUTE, inputNumber, NOT_ENOUGH_XU,
        INVALID_NUMSPLIT, INVALID_NUM, SALE_INFO, SALE_ASK, BUY_ASK, SELLER, REMAIN, BUY_ASK_1, NEAR,
        SERVER_ALERT, GIOITHIEU, LATQUA, LUOTLATQUA, MAX_OPTIONS, INVITE_THIS_PERSON, INVITE_ALL, INVITE_TO_CBT,
        LIEN_DAU, INPUT_MEM_NAME, AUTO_TIP1, AUTO_TIP2, LIVE_TEXT, AHP_TEXT, ASKILL, AOPENACC, VITALITY,
        MON_NAME, ONLY_LUYENTHACH1, ONLY_LUYENTHACH2, ONLY_LUYENTHACH3, ONLY_LUYENTHACH4, ONLY_LUYENTHACH5,
        ONLY_LUYENTHACH6, NOT_ENOUGH_LUYENTHACH1, MAX_LUYENTHACH1, LUYENTHACH_MAT_DA, CAN_NOT_TINHLUYEN, NOT_ENOUGH_DICHCHUYEN,
        CAN_NOT_DICHCHUYEN, CAT_KEO, CHO_KEO, MAX_TINHLUYEN, NEW_PLAY, COUNTINUE_PLAY, CHANGE_ACC, SERVER,
        truong, passBattle, titleQua, thucHien, COUNTINUE, noiChuyen, FINISH_TASK, TASK_1, TASK_3, TASK_5,
        TASK_6, TASK_7, TASK_9, TASK_11, TASK_13, TASK_15, TASK_33, TASK_17, TASK_19, TASK_21, TASK_23, TASK_25,
        TASK_27, TASK_29, TASK_31, TASK_35, TASK_37, TASK_39, TASK_41, TASK_43, TASK_45, TASK_47, TASK_49,
        TASK_51, TASK_53, TASK_55, TASK_57, TASK_59, TASK_61, TASK_63, TASK_65, TASK_67, TASK_69, TASK_71,
        TASK_73, TASK_75, TASK_77, TASK_79, TASK_81, TASK_83, TASK_85, GO_IN_1, cuongHoa, khamNgoc, tachNgoc, luyenTruc,
        banCoChacMuonCuongHoa, LET_GO, USE_THUC_AN, BUY_THUC_AN, thuThachNV, WAIT_GET_PEARL, WAIT_GET_FIND,
        tieuDietOMaQuy, quayVeGap, finish, thuThachTinhKienNha, truyTimTaThu, muaDiem, nhanQua, nhanQuaDon, passLevel,
        khongDuTien, khongCoQua, online, offline, hoiSinhSau, timeRemainItemBan, banChuaNhapTien,
        banPhaiCoItNhat5kDeDang, chuaChonItem, chuaChonThe, choiceChanged, khongDuXu, khongDu, HE, luong_de_char, expKessar, PASSC, xacThuc,
        suDungChiaKhoa, nhacLaiChiaKhoa, giaoDich, suDungTamDiaDo, chonMapMaBanMuonToi, nhapTenDoiThu,
        tienCuocThanhDau, friendOffline, nhapGiaRyo, mangKoOnDinh, vaoGame, giay, boSungDiemDanh, boSung,
        muaGoiCuongHoa, muaGoiTanThu, tyLeRa, phanThan, camNang, banDo, HELP_UPGRADE, HELP_MAP11, ALL, PHIM,
        cauHinh, chonServer, daSuDungVuKhi, sudungThucAn, chuaHoc, batDauSau, tranDauBatDauSau, registerSuccess,
        luong, giet, bac, OPEN_ITEM_CLAN, OPEN_ITEM_CLAN_1, help, GET_XaBeng, coTheMuaBiThuat, nhanDuoc,
        coTheMuaBiThuat_1, suDungItem, taThu, taThuHoa, rock, boQua, viewClip, xoaCache, resetPhanThan,
        choVaoGame, dangPhatTrien, cuaPhanThan, phaiDatLevel, khongCoNhiemVu, dauHoi, banMuonChuyenKenh, chuyenKenhRoiNhom, theThan, dangChuyenKenh, neuXoaCaChe, bamGiuNutAuto, huyNhom, luyenNgoc,
        gotNgoc, LUYEN_NGOC_THANH_CONG, goiKessarDong, bamVaoAvatar, nhan, banCanMua, quayLaiDiemCu,
        hideFashion, congKyNangThanhCong, ngonNgu, quayLaiSau, dangTai, khongTaiDuocDuLieu, khongTaiDuocServer, dangMoRoi, thuLai, ruong, nam, nu,
        turnOn, turnOff, thangCap, thangCapHint, trucLuyen, trucLuyenHint,
        itemThem2ThuocTinh, tinhLuyenThanhCong, congTiemNangThanhCong, bamVaoNhiemVu, fashionWeapon, fashionWeaponMissing, fashionWeaponAtTop, KHONG_DU_LUONG, lucky;

    /// <summary>What the smith says.</summary>
    public static string khongCoPhuHop, phaiGoRaTruoc, thatBaiTutCap, thatBaiDaCap, seVeCapKhong, ngocBiTieuHao, khongCoNgoc, khongLuyenDuoc,
        chuaChonTrangBi, chuaChonDoCuongHoa, chuaChonNoiChuyen, chuaChonDaChuyen, chuaChonNgoc, chuaDanhDauNgoc, chuaChonTruc, chuaDuTruc;

    public static string[]
        UPGRADE_CONDITION, TAB_SHOP, TAB_TEAM, TAB_INVEN, TAB_GIAN_HANG, TAB_REWARD, TAB_CLAN, TAB_TOP,
        TAB_LAT_HINH, convertPlaces, modeTitles, modeHints, TITLECONVERT, TITLEUPPEARL, TITLESPLIT, HELPCRYSTAL, cuongHoaDes, tachDaDes, khamNgocDes,
        enhanceLesson, fashionWeaponDes, fashionMaterial, fashionMaterialUnmarked, fashionMaterialShort, fashionPrice,
        luyenNgocKham, gotNgocKham, thaoNgocKham, luyenTrucDes, TASK, banBe, hoTroBiDong, inforMe, TITLE_CT,
        inforMePoint, BOSS, SYS, heChar, SYSITEM, CUONGHOA_THANH_CONG, KHAMNGOC_THANH_CONG, GENDER, CLAN,
        CLANINFO, CLAN_ACTIVITY, BODY, LINE, KICKSYS, CHAR_ORDER, DES_TASK, dead, GIAN_HANG, CLANS,
        CLANS_STANDFOR, CLAN_MENU, TEAMLEADER_SELECT, CLANLEADER_SELECT, HELPPOTENTIAL1, HELPPOTENTIAL2,
        HELPPOTENTIAL3, PUBLICCHAT, PARTYCHAT, GLOBALCHAT, CLANCHAT, AUTO_TEXT, ALEVEL, LUYEN_THACH,
        NAME_TAB_TEAM, MENU_TOP, LIST_TASK, INVITE, datDiemKinhNghiem, strDesPassBattle, unlockPassBattle,
        buyExpPassBattle, buyLevelPassBattle, nameTabChat, TEXT_BG_AUTO, TEXT_BG_AUTO_INFO, TEXT_DUOI_THEO,
        TEXT_CHON_MUC_TIEU, TEXT_FASHION, TEXT_NHAT_VAT_PHAM, TEXT_DUNG_THUC_AN, O_CHINH, THACH_DAU,
        PLEASEWAIT_DOT, titleGianHang, SaleInfo, quaDiemDanh, rewardGift, textReward, goiMuaChung, textVote,
        cangNhiuNguoiMua, camChat, dieuKhien, levelTruc, duyetTuDong, tatXinGiaNhap, listNgonNgu, nameMenuLeft,
        trucLevel, tabInven;

    /// <summary>Why an attack is refused.</summary>
    public static string chuaToiGioThiDau, biCamDanh, khongDungVoiNguoi, chonNguoiChoi, chonNguoiNga, chuaCoNo, taThuChuaXuatHien, khongDuNo;

    /// <summary>The battery saver, and the days that an item lasts.</summary>
    public static string tietKiemPin, sapTatManHinh, treoMay, ngayConLai;

    public static string[][]
        HAIR_STYLE, TELEPORT, CLAN_ITEM, NAMEPOTENTIAL, SUB_ICON, SUB_ICON_AT, SUB_ICON_1, DAI_LY, PKS,
        ITEMNAME_NEW, quaCuaGoiLevel, TEXT_CAUHINH, tilePassB, desThangCap, itemShop, huongDan, tinTuc;

    // The pages of the character window
    public static string
        chuaCoKyNang, chonPhimCho, chuaCoHe, nhapNgaySinh, nhapDayDu, xoaTaiKhoan, hoiXoaTaiKhoan,
        boSuuTap, chuaCoBoSuuTap, goRa, nangCap, chuaKichHoat, capDo, capDoKeTiep, soManhYeuCau, deMoKhoa, deNangCap;
    public static string[] dongTaiKhoan, ngayThangNam;

    // The exploration book, rankings and the community's links
    public static string moKhoaCap, kichCapDo, nangCapCan, seMatThuCuoi, seMatVatPham, banCoMuon, top, tocTruongLa, soThanhVien, congDong;
    public static string[] hoiMoKhoa, thieuVatPham, soRuong;

    // The shop window
    public static string titleShop, muaQuaNhieu, banQuaNhieu;
    public static string[][] TAB_SHOP_CATE;

    // Login, accounts and the store
    public static string
        T_Server, T_MatMayChu, T_MayDaNgu, T_KichThuoc, T_BaoTri, T_QuayLai, T_TaoNhanVat, T_NhapTen, T_ThongBao, T_QorID, T_pass, T_login,
        T_Reg, T_ChoiNhanh, T_QMK, khongMoDuocTrang, T_ThayTaiKhoan,
        T_toiDaDoc, T_DieuKhoan, T_VuiLongDienDuThongTin, T_BanMuonXoaTK, T_TKMail,
        T_EMAIL, T_QorPass, T_QorPass2, T_sdt, T_sdtSubmit, T_ngay, T_thang, T_nam, T_CCCD, T_XACNHAN, T_GioiTinh,
        T_GioiTinhName, T_GioiTinhNu, T_DangKy, T_CapNhat, T_VuiLongDienMaXacThuc, T_XacNhanMKChuaDung,
        T_ChiCoTrenDienThoai, T_KhongCoCuaHang, T_NapDau, T_Nap;

    /// <summary>Fills every field for lang; a language that is not known counts as none chosen.</summary>
    public static void loadLanguage()
    {
        MyFontLib.loadFont();
        Out.printLine3("loadLanguage: " + lang.ToString(CultureInfo.InvariantCulture));
        if (!isLanguage(lang)) lang = ServerSelectScr.isEL ? L_TH : L_VN;
        texts.fill(typeof(mText), lang == L_VN && GameCanvas.isThamDinh ? reviewTexts : lang);
    }

    /// <summary>
    /// Whether a server's text is this text of ours, which the table must mark with "=".
    /// Any language counts, since a server may lack the player's, and so do letters written with combining marks.
    /// </summary>
    public static bool says(string fromServer, string ours)
    {
        if (!comparedFields.TryGetValue(ours.Normalize(), out string field)) throw new ArgumentException($"\"{ours}\" is not marked as compared");
        return fromServer != null && comparedFields.GetValueOrDefault(fromServer.Normalize()) == field;
    }

    /// <summary>"5 seconds". Of the three languages only English tells one from many.</summary>
    public static string count(string number, string unit) => $"{number} {unit}" + (lang == L_EN && number != "1" ? "s" : "");

    public static string count(long number, string unit) => count(number.ToString(CultureInfo.InvariantCulture), unit);

    public static bool isLanguage(int lang) => lang >= 0 && lang < reviewTexts;

    /// <summary>Of each class: the lines of its description, then its element, academy and potential, each after its label.</summary>
    public static string[][] datDiemChar() => isLanguage(lang) ? texts.lists(nameof(datDiemChar), lang) : null;
}
