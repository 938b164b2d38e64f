/** The last two labels of a host name. */
export const getRootDomain = (hostname: string): string => hostname.split('.').slice(-2).join('.')
