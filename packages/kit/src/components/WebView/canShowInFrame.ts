/** What comes unencrypted could be anybody's, unless it comes from this machine. */
export const canShowInFrame = (url: string): boolean => {
  if (!URL.canParse(url)) return false
  const { protocol, hostname } = new URL(url)
  return protocol === 'https:' || (protocol === 'http:' && hostname === '127.0.0.1')
}
