/*
 * Resolves a host name to all its addresses through the system's resolver.
 */
import dns from 'node:dns/promises'

export const lookup = async ({ hostname }: { hostname: string }): Promise<{ addresses: string[] }> => ({
  addresses: (await dns.lookup(hostname, { all: true })).map(({ address }) => address),
})
