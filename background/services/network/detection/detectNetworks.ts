import { generateUUID } from '@shared/helpers/generateUUID'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** Networks of one implementation that what the user typed can belong to. */
export type DetectedNetworkGroup = {
  uuid: string
  impl: string
  networks: { networkId: string; name: string; shortname: string; impl: string }[]
}

/** Groups and networks come in the order of the given list. What can't be checked on a network doesn't fit it. */
export async function detectNetworks({
  networks,
  checkIsValid,
}: {
  networks: ServerNetwork[]
  checkIsValid: (options: { networkId: string }) => Promise<boolean>
}): Promise<DetectedNetworkGroup[]> {
  const groups = new Map<string, DetectedNetworkGroup>()
  for (const { id: networkId, name, shortname, impl } of networks) {
    // One after the other: each check may load a chain's code.
    const isValid = await checkIsValid({ networkId }).catch(() => false)
    if (!isValid) continue
    const group = groups.get(impl) ?? { uuid: generateUUID(), impl, networks: [] }
    group.networks.push({ networkId, name, shortname, impl })
    groups.set(impl, group)
  }
  return [...groups.values()]
}
