/** Anybody can make a link: what is no code would stand in the app as its own words. */
export const readInviteCode = (text = ''): string | undefined => /^[\w-]{1,32}$/.exec(text)?.[0]
