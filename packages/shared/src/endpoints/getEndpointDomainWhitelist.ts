import { getEndpointsMap } from './getEndpointsMap'

/** The hosts of our own servers, with their ports. */
export const getEndpointDomainWhitelist = async (): Promise<string[]> => {
  const addresses = Object.values(await getEndpointsMap())
  return addresses.filter((address) => URL.canParse(address)).map((address) => new URL(address).host)
}
