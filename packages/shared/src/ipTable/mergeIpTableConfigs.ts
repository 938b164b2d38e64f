import { CDN_SIGNER_ADDRESS } from '@shared/constants/buildSettings'
import { KelvraLocalError } from '@shared/errors'
import type { IpTableConfig } from './IpTableConfig'
import { verifyIpTableConfigSignature } from './verifyIpTableConfigSignature'

/**
 * Adds what is new in a fetched table; nothing that is known goes. The result carries the fetched table's signature
 * but isn't what was signed, so only fetched tables can be verified.
 */
export function mergeIpTableConfigs(
  base: IpTableConfig,
  incoming: IpTableConfig,
  signer = CDN_SIGNER_ADDRESS,
): IpTableConfig {
  if (!verifyIpTableConfigSignature(incoming, signer)) {
    throw new KelvraLocalError('The IP table is not signed by its signer')
  }
  const domains = { ...base.domains }
  for (const [domain, entry] of Object.entries(incoming.domains)) {
    const known = Object.hasOwn(domains, domain) ? domains[domain].endpoints : undefined
    const isNew = ({ ip }: { ip: string }) => !known?.some((endpoint) => endpoint.ip === ip)
    domains[domain] = known ? { endpoints: [...known, ...entry.endpoints.filter(isNew)] } : entry
  }
  return { ...incoming, domains }
}
