import { getEndpointDomainWhitelist } from './getEndpointDomainWhitelist'

/** Whether a URL leads to one of our own servers. Never rejects. */
export const checkIsKelvraDomain = async (url: string): Promise<boolean> => {
  if (!URL.canParse(url)) return false
  const hosts = await getEndpointDomainWhitelist().catch((): string[] => [])
  return hosts.includes(new URL(url).host)
}
