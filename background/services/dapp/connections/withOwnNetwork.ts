import type { ConnectionAccountInfo } from '@background/dbs/simple/dappConnectionSlots'

/** A site stays on its network while the node there is turned off. Without it, another one would be shown as the site's. */
export const withOwnNetwork = ({
  networkIds,
  account: { networkId = '' },
}: {
  networkIds: string[]
  account: ConnectionAccountInfo
}): string[] => [...new Set([...networkIds, networkId])]
