namespace Kessar;

/// Fixed texts of the account windows.
public static class MyTSdk
{
    public static string ok = "OK", yes = "Có", no = "Không", thongBao = "Thông báo", tenNhanVat = "Tên nhân vật",
        PASSC = "Mã quà tặng:", xinCho = "Xin chờ", SECOND = "giây",
        chiCoTrenDienThoai = "Cách đăng nhập này chỉ có trên điện thoại", khongCoCuaHang = "Chỉ có thể mua vàng trên điện thoại";
}

