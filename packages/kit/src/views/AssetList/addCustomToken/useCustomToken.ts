/*
 * Runs the whole custom token form. The watched form values feed the token lookup and the account
 * check, and their results feed the activation cost; adding becomes possible when that cost is
 * known and there is a symbol. When the page stands on all networks, the hook also loads the
 * networks to choose from and picks a starting one once. The add step pays for activation where
 * needed, lists the token and then tells the rest of the app.
 */
import { useLayoutEffect, useRef } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { checkIsEnabled } from '@kit/views/SelectNetwork/allNetworksManager/toggleNetwork'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { EModalAssetListRoutes, ModalAssetListParamList } from '@shared/routes'
import { useAddToken } from './useAddToken'
import { useAddTokenForm } from './useAddTokenForm'
import { useCheckAccountExist } from './useCheckAccountExist'
import { useTokenActivation } from './useTokenActivation'

export type CustomTokenParams = ModalAssetListParamList[EModalAssetListRoutes.AddCustomTokenModal]

/** Where tokens can be added; the token's own network is always among them. */
async function listNetworks({ networkId, ownId }: { networkId: string; ownId?: string }) {
  const { serviceAllNetwork, serviceNetwork } = backgroundApiProxy
  const [networks, state] = await Promise.all([
    serviceNetwork.getCustomTokenEnabledNetworks({ currentNetworkId: networkId }),
    serviceAllNetwork.getAllNetworksState(),
  ])
  // The Set removes a repeated own network: a and b with own b give a, b, while own c gives a, b,
  // c.
  return {
    networkIds: [...new Set([...networks.map(({ id }) => id), ...(ownId ? [ownId] : [])])],
    /** Those among all networks. */
    shownIds: networks.filter((network) => checkIsEnabled(state, network)).map(({ id }) => id),
  }
}

/** A token's contract as it is typed, what stands behind it, and the way to list it for the account. */
export function useCustomToken({ token: given, ...params }: CustomTokenParams) {
  const { walletId, networkId } = params
  const { formatMessage } = useIntl()
  const form = useAddTokenForm({ token: given, networkId })
  const { networkId: selectedNetworkId, contractAddress, symbol } = form.watch()
  const { lookup, retry } = useAddToken({ walletId, networkId: selectedNetworkId, contractAddress })
  const { isChecked, accountIdForNetwork, runCheckAccountExist } = useCheckAccountExist({
    ...params,
    selectedNetworkId,
  })
  const { result: networks } = usePromiseResult(
    () => listNetworks({ networkId, ownId: given?.networkId }),
    [networkId, given?.networkId],
  )
  const isOnAllNetworks = networkHelpers.isAllNetwork(params)
  // A ref and not state, since it only has to be remembered and needs no new render.
  const hasBegun = useRef(false)
  useLayoutEffect(() => {
    // Afterwards the user may choose one that isn't shown.
    if (!networks || hasBegun.current) return
    // Set before the checks below, so the starting network is settled once, even if it is left as
    // it was. Later reloads of the networks then can't undo the user's choice.
    hasBegun.current = true
    // On a single network, or with a token that names its own, the form's default is already
    // right.
    if (!isOnAllNetworks || given?.networkId) return
    const { networkIds, shownIds } = networks
    // Shown networks come first, so a hidden one is picked only when none is shown. If the form's
    // default is itself among the shown ones, it stays.
    const [first] = [...shownIds, ...networkIds]
    if (first && !shownIds.includes(form.getValues('networkId'))) form.setValue('networkId', first)
  }, [isOnAllNetworks, given?.networkId, form, networks])
  const found = lookup.status === 'found' ? lookup.token : undefined
  const account = { accountId: accountIdForNetwork, networkId: selectedNetworkId }
  const { activation, retryActivation } = useTokenActivation({ ...account, token: found })
  // The contract's symbol wins; the form's counts only where the contract has none or a blank one.
  const shownSymbol = found?.symbol.trim() || symbol.trim()

  const add = (onAdded: () => unknown) =>
    tryWithToast(async () => {
      // Does nothing, and doesn't call onAdded, until the token, the account and the activation
      // cost are all there.
      if (!found || !accountIdForNetwork || activation?.status !== 'known') return
      const { serviceCustomToken } = backgroundApiProxy
      const listed = {
        accountId: accountIdForNetwork,
        networkId: selectedNetworkId,
        token: { ...found, symbol: shownSymbol, name: found.name || shownSymbol },
      }
      const { cost } = activation
      // Activation comes before listing, with the same fee that ActivationNote shows. If it
      // doesn't go through, the token isn't listed and the page stays open. Without a cost this
      // step is skipped.
      if (cost && !(await serviceCustomToken.activateToken({ ...listed, fee: cost.fee }))) return
      await serviceCustomToken.addToken(listed)
      Toast.success({
        title: formatMessage(
          { id: ETranslations.manage_token_added },
          { symbol: cleanTokenSymbol(shownSymbol) },
        ),
      })
      // Sent only after addToken has finished, so that listeners who load the account's data again
      // can find the new token.
      appEventBus.emit(EAppEventBusNames.AccountDataUpdate)
      await onAdded()
    })

  // Several of these values wait for an answer before they say anything. hasNoAddress stays false
  // until the account check is done, so the button for creating an address doesn't appear too
  // early. isNetworkHidden compares with false because the list is undefined while loading, which
  // must not count as hidden.
  return {
    form,
    lookup,
    retry,
    activation,
    retryActivation,
    selectedNetworkId,
    /** Those to choose from; none where the network is settled. */
    networkIds: isOnAllNetworks ? (networks?.networkIds ?? []) : undefined,
    /** The token will be missing where the user came from. */
    isNetworkHidden: isOnAllNetworks && networks?.shownIds.includes(selectedNetworkId) === false,
    hasNoAddress: isChecked && !accountIdForNetwork,
    runCheckAccountExist,
    canAdd: Boolean(shownSymbol) && activation?.status === 'known',
    add,
  }
}
