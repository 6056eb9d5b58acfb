/** In the browser there are no notices; the games are still shown on the home page. */
export const canNotify = false;
export const noticeAllowed = async () => false;
export const askNotice = async () => false;
export const notice = async () => undefined;
export const clearNotices = async () => undefined;
