import { useState, type ReactNode } from 'react'
import { Stack } from '@components/index'
import { networkHelpers } from '@shared/networks/networkHelpers'

export type DeriveTypePlace = {
  networkId?: string
  /** Nowhere else; missing or empty where the content itself decides. */
  visibleOnNetworks?: readonly string[]
}

type DeriveTypeVisibleControllerProps = DeriveTypePlace & {
  children: (state: { visible: boolean; setVisible: (visible: boolean) => void }) => ReactNode
}

function isShown({ networkId, visibleOnNetworks = [] }: DeriveTypePlace, visible: boolean): boolean {
  if (networkHelpers.isAllNetwork({ networkId })) return false
  return networkId && visibleOnNetworks.length > 0 ? visibleOnNetworks.includes(networkId) : visible
}

/** Hides a choice of address type where there is none. What it holds goes on loading and choosing. */
export function DeriveTypeVisibleController({ children, ...place }: DeriveTypeVisibleControllerProps) {
  const [visible, setVisible] = useState(true)
  const content = children({ visible, setVisible })
  const hidden = {
    position: 'absolute',
    width: 0,
    height: 0,
    opacity: 0,
    overflow: 'hidden',
    visibility: 'hidden',
  } as const
  return <Stack {...(!isShown(place, visible) && hidden)}>{content}</Stack>
}
