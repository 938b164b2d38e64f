/*
 * Keeps which network's tokens are shown while one side of a swap is chosen. The offered networks
 * follow the form's tab, and the disabled ones also follow the side and the paid token, all read
 * from the swap store. Only the chosen id is state of its own; the selected network is looked up
 * from it on each render.
 */
import { useMemo, useState } from 'react'
import { useIntl } from 'react-intl'
import { Toast } from '@components/index'
import {
  supportsType,
  useSwapNetworksAtom,
  useSwapSelectFromTokenAtom,
  useSwapSelectToTokenAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType, ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import { findDisabledNetworks } from './findDisabledNetworks'

/**
 * Put in front of the offered networks but not passed to findDisabledNetworks, which sees just the
 * store's list.
 */
const allNetworks: SwapNetwork = {
  networkId: presetNetworksMap.zodoradaz.id,
  name: presetNetworksMap.zodoradaz.name,
  symbol: '',
  shortcode: '',
  logoURI: '',
  isAllNetworks: true,
}

/** Whose tokens are listed, and on which networks none can be chosen for this side. */
export function useNetworkChoice(direction: ESwapDirectionType) {
  const { formatMessage } = useIntl()
  const [networks] = useSwapNetworksAtom()
  const [tab] = useSwapTypeSwitchAtom()
  const [fromToken] = useSwapSelectFromTokenAtom()
  const [toToken] = useSwapSelectToTokenAtom()
  const offered = useMemo(
    () => [allNetworks, ...networks.filter((network) => supportsType(network, tab))],
    [networks, tab],
  )
  const disabledIds = useMemo(
    () => findDisabledNetworks({ networks, tab, direction, fromToken }),
    [networks, tab, direction, fromToken],
  )
  const canUse = ({ networkId }: SwapNetwork) => !disabledIds.includes(networkId)
  // Runs on the first render only. The network of this side's current token wins if it can be
  // used. Otherwise the count decides: with a token paid on eth and a tab that isn't BRIDGE,
  // usable is all networks plus eth, two entries, so eth is taken.
  const [chosenId, choose] = useState(() => {
    const token = direction === ESwapDirectionType.FROM ? fromToken : toToken
    const usable = offered.filter(canUse)
    const own = usable.find(({ networkId }) => networkId === token?.networkId)
    // Where only one network is left, nothing else is of use.
    return (own ?? (usable.length === 2 ? usable[1] : allNetworks)).networkId
  })

  /** Says why a token or network can't be chosen. */
  const explain = (networkId: string) => {
    // An id that isn't in the store's list gives undefined, and so the message that the network
    // isn't supported.
    const network = networks.find((known) => known.networkId === networkId)
    const reason =
      tab === ESwapTabSwitchType.BRIDGE
        ? ETranslations.swap_token_same_network
        : ETranslations.swap_token_other_network
    const isUsable = network && supportsType(network, tab)
    Toast.message({
      title: formatMessage({
        id: isUsable ? reason : ETranslations.swap_page_button_network_not_supported,
      }),
    })
  }
  // A change of tab can drop the chosen network from offered. All networks then stands in, while
  // the id is kept and counts again once its network is back.
  const selected = offered.find(({ networkId }) => networkId === chosenId) ?? allNetworks
  return { offered, disabledIds, selected, choose, explain }
}
