/** A browser has no notices of the phone's kind: the games are on the home page all the same. */
export const canNotify = false;
export const noticeAllowed = async () => false;
export const askNotice = async () => false;
export const notice = async () => undefined;
