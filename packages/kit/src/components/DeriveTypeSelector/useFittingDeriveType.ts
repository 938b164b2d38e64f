import { useEffect, useEffectEvent, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { DeriveInfoItem } from '@background/services/network/deriveTypes/buildDeriveInfoItems'

/**
 * Keeps a form's value to what its network offers, preferably the type that the user has set for that network.
 * A value that was chosen for another network isn't carried over, even if this one knows it too.
 */
export function useFittingDeriveType({
  networkId,
  items,
  value,
  onChange,
}: {
  networkId: string
  /** Missing until those of this network are there. */
  items: readonly DeriveInfoItem[] | undefined
  value?: string
  onChange?: (deriveType: string) => void
}): void {
  const change = useEffectEvent((deriveType: string) => onChange?.(deriveType))
  const last = useRef({ networkId, value })
  const isCarriedOver = useRef(false)

  useEffect(() => {
    if (last.current.value !== value) isCarriedOver.current = false
    else if (last.current.networkId !== networkId) isCarriedOver.current = Boolean(value)
    last.current = { networkId, value }
  }, [networkId, value])

  useEffect(() => {
    if (!items?.length) return undefined
    const isOffered = (deriveType?: string) => items.some((item) => item.value === deriveType)
    if (isOffered(value) && !isCarriedOver.current) return undefined
    let isCurrent = true
    const choose = async () => {
      const preferred = await backgroundApiProxy.serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })
      if (!isCurrent) return
      isCarriedOver.current = false
      change(preferred && isOffered(preferred) ? preferred : items[0].value)
    }
    void choose()
    return () => {
      isCurrent = false
    }
  }, [networkId, items, value])
}
