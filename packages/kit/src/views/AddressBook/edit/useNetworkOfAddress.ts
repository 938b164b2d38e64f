import { useEffect, useEffectEvent } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AddressInputValue } from '@kit/components/AddressInput/AddressInputValue'

/** The network that an address belongs to. Nothing where it fits several chains, or none that can have entries. */
async function findNetwork({ address, networkIds }: { address: string; networkIds: string[] }) {
  const { detectedNetworks } = await backgroundApiProxy.serviceNetwork.detectNetworksByAddress({ address })
  const [fitting = [], ...others] = detectedNetworks
    .map(({ networks }) => networks.filter(({ networkId }) => networkIds.includes(networkId)))
    .filter((networks) => networks.length > 0)
  return others.length === 0 ? fitting[0]?.networkId : undefined
}

/** An address that is none on the chosen network may be one on another. */
export function useNetworkOfAddress({
  value: { raw, pending, resolved },
  networkIds,
  isFixed,
  onFind,
}: {
  value: AddressInputValue
  /** Those that can have entries. */
  networkIds: string[]
  isFixed: boolean
  onFind: (networkId: string) => void
}): void {
  const address = pending || resolved || isFixed ? '' : raw.trim()
  const find = useEffectEvent(async (isWanted: () => boolean) => {
    const networkId = await findNetwork({ address, networkIds }).catch(() => undefined)
    if (networkId && isWanted()) onFind(networkId)
  })
  useEffect(() => {
    if (!address) return undefined
    let isCurrent = true
    void find(() => isCurrent)
    return () => {
      isCurrent = false
    }
  }, [address])
}
