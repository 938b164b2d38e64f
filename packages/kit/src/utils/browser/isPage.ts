/** False for links that lead to the wallet itself or to another app. */
export const isPage = (url: string): boolean => /^(https?|about|blob):/i.test(url)
