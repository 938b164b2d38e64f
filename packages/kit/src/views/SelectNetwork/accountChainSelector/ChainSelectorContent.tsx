/*
 * Turns an account's loaded networks and the search key into sections, and draws each network as
 * an `EditableListItem`. A move of a row changes `ownOrder`, which sorts the first networks anew.
 * The result goes both to the sections and back into `useRowDrag`, so that the next step starts
 * from the order on the screen.
 */
import { useMemo, useState, type ReactElement } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { NetworkSection } from '../networkList/buildNetworkSections'
import { ChainSelectorSectionListContent } from '../networkList/ChainSelectorSectionListContent'
import type { NetworkHit } from '../networkList/createNetworkSearch'
import { CELL_HEIGHT } from '../networkList/layout'
import { useNetworkSections } from '../networkList/useNetworkSections'
import { DragHandle } from './DragHandle'
import { EditableListItem } from './EditableListItem'
import type { AccountNetworks } from './loadAccountNetworks'
import { useRowDrag } from './useRowDrag'

type ChainSelectorContentProps = {
  account: AccountNetworks
  searchKey: string
  header: ReactElement | null
  footer: ReactElement
}

/**
 * Stores the whole order and not just the moved row. Nobody waits for it, as the screen already
 * shows the order from `ownOrder`.
 */
const saveOrder = (networkIds: string[]) =>
  void backgroundApiProxy.simpleDb.networkSelector.setPinnedNetworkIds({ networkIds })

const idsOf = (networks: ServerNetwork[]) => networks.map(({ id }) => id)

/** The list of an account's networks. The user decides on the order of those that come first. */
export function ChainSelectorContent({ account, searchKey, header, footer }: ChainSelectorContentProps) {
  const { networks, frequentlyUsedItems, unavailableItems } = account
  const [ownOrder, setOwnOrder] = useState<string[]>()
  const frequentlyUsed = useMemo(() => {
    // Before the first move each place is 0, and the stable sort keeps the loaded order. With an
    // own order of c, a, b the places of a, b, c are 1, 2, 0, so c comes first.
    const placeOf = ({ id }: ServerNetwork) => ownOrder?.indexOf(id) ?? 0
    return frequentlyUsedItems.toSorted((a, b) => placeOf(a) - placeOf(b))
  }, [frequentlyUsedItems, ownOrder])
  const sections = useNetworkSections({
    searchKey,
    networks,
    frequentlyUsed,
    unavailable: unavailableItems,
  })
  // Each step of a drag changes just the screen. Storage is written once, at its end.
  const { draggedId, handleOf } = useRowDrag({
    ids: idsOf(frequentlyUsed),
    rowHeight: CELL_HEIGHT,
    onMove: setOwnOrder,
    onEnd: saveOrder,
  })

  const renderNetwork = ({ item, section }: { item: NetworkHit; section: NetworkSection }) => (
    <EditableListItem
      network={item}
      isUnavailable={section.isUnavailable}
      isMoving={item.id === draggedId}
      handle={section.draggable && <DragHandle name={item.name} {...handleOf(item.id)} />}
    />
  )
  return (
    <ChainSelectorSectionListContent
      sections={sections}
      renderNetwork={renderNetwork}
      header={header}
      footer={footer}
    />
  )
}
