import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import {
  supportsType,
  useSwapActions,
  useSwapFromTokenAmountAtom,
  useSwapManualSelectQuoteProviderAtom,
  useSwapNetworksAtom,
  useSwapSelectFromTokenAtom,
  useSwapSelectToTokenAtom,
  useSwapToTokenAmountAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { swapDefaultSetTokens } from '@shared/constants/swapTokens'
import { ESwapQuoteKind, ESwapTabSwitchType } from '@shared/enums/swap'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import type { SwapToken } from '@shared/types/swapToken'
import { mergeNetworks } from './mergeNetworks'

export type SwapInitParams = NonNullable<ModalSwapParamList[EModalSwapRoutes.SwapMainLand]>

const isOldFormat = ({ supportCrossChainSwap, supportSingleSwap, supportLimit }: Partial<SwapNetwork>) =>
  (supportCrossChainSwap === undefined && supportSingleSwap === undefined) || supportLimit === undefined

/** Loads what can be swapped where, at first from the last time. */
function useNetworks() {
  const [networks, setNetworks] = useSwapNetworksAtom()
  const [hasFailed, setHasFailed] = useState(false)

  const load = useCallback(async () => {
    const { serviceSwap, simpleDb } = backgroundApiProxy
    const { data = [] } = (await simpleDb.swapNetworksSort.getRawData()) ?? {}
    const saved = data.every(isOldFormat) ? [] : (data as SwapNetwork[])
    if (saved.length > 0) setNetworks(saved)
    const listed = await serviceSwap.fetchSwapNetworks().catch(() => [])
    const merged = mergeNetworks(saved, listed)
    if (merged.length > 0) {
      await simpleDb.swapNetworksSort.setRawData({ data: merged })
      setNetworks(merged)
    } else if (saved.length === 0) setHasFailed(true)
  }, [setNetworks])

  const isKnown = networks.length > 0
  useEffect(() => {
    // oxlint-disable-next-line react/set-state-in-effect -- it waits for the answer
    if (!isKnown) void load()
  }, [isKnown, load])
  const reload = () => {
    setHasFailed(false)
    void load()
  }
  return { networks, hasFailed, reload }
}

/** Fills the form with what it was opened for, or else with what the account's network starts with. */
export function useSwapNetworksAndDefaultTokens({
  importFromToken,
  importToToken,
  importNetworkId,
  swapTabSwitchType,
  approved,
}: SwapInitParams) {
  const actions = useSwapActions()
  const { networks, hasFailed, reload } = useNetworks()
  const { activeAccount } = useActiveAccount({ num: 0 })
  const [fromToken, setFromToken] = useSwapSelectFromTokenAtom()
  const [toToken, setToToken] = useSwapSelectToTokenAtom()
  const [, setType] = useSwapTypeSwitchAtom()
  const [, setProvider] = useSwapManualSelectQuoteProviderAtom()
  const [, setFromAmount] = useSwapFromTokenAmountAtom()
  const [, setToAmount] = useSwapToTokenAmountAtom()
  const isFilled = useRef(false)
  const accountNetworkId = importNetworkId ?? activeAccount.network?.id

  const canUse = ({ networkId }: SwapToken, type = swapTabSwitchType) => {
    const network = networks.find((known) => known.networkId === networkId)
    return network !== undefined && (!type || supportsType(network, type))
  }

  const fillInApproved = ({ provider, kind, amount, toAmount }: SwapApprovingTransaction) => {
    // Any other would need an approval of its own.
    setProvider(provider)
    if (kind === ESwapQuoteKind.BUY && toAmount) setToAmount({ value: toAmount, isInput: true })
    else setFromAmount({ value: amount, isInput: true })
  }

  const fillInImported = () => {
    const type = swapTabSwitchType ?? ESwapTabSwitchType.SWAP
    if (swapTabSwitchType) setType(swapTabSwitchType)
    const from = importFromToken && canUse(importFromToken) ? importFromToken : undefined
    const imported = importToToken && canUse(importToToken) ? importToToken : undefined
    const proposed =
      from && !importToToken
        ? actions.current.needChangeToken({ token: from, swapTypeSwitchValue: type })
        : undefined
    const to = imported ?? (proposed && canUse(proposed) ? proposed : undefined)
    setFromToken(from)
    setToToken(to)
    if (approved) fillInApproved(approved)
    const chosen = from ?? to
    if (chosen) void actions.current.syncNetworksSort(chosen.networkId)
  }

  const fillInDefaults = () => {
    const isAll = networkHelpers.isAllNetwork({ networkId: accountNetworkId })
    const own = networks.find(({ networkId }) => networkId === accountNetworkId)
    // Where the account's network has no swaps, the first that has some is a start.
    const start = isAll || !own ? networks.find(({ networkId }) => swapDefaultSetTokens[networkId]) : own
    const defaults = start && swapDefaultSetTokens[start.networkId]
    if (!defaults) return
    const fill = (token: SwapToken) => ({ ...token, networkLogoURI: token.networkLogoURI || start.logoURI })
    if (defaults.fromToken) setFromToken(fill(defaults.fromToken))
    if (defaults.toToken) setToToken(fill(defaults.toToken))
  }

  const fillIn = useEffectEvent(() => {
    if (isFilled.current || networks.length === 0) return
    const isImported = [importFromToken, importToToken].some((token) => token && canUse(token, undefined))
    if (isImported) fillInImported()
    else if (!activeAccount.ready || !accountNetworkId) return
    else if (!fromToken && !toToken) fillInDefaults()
    isFilled.current = true
  })
  useEffect(() => fillIn(), [networks, activeAccount.ready, accountNetworkId])

  return { isLoading: networks.length === 0 && !hasFailed, hasFailed, reload }
}
