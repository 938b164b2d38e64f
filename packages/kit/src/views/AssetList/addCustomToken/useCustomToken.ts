import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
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
async function listNetworkIds({
  networkId,
  ownId,
}: {
  networkId: string
  ownId?: string
}): Promise<string[]> {
  const { serviceNetwork } = backgroundApiProxy
  const networks = await serviceNetwork.getCustomTokenEnabledNetworks({ currentNetworkId: networkId })
  return [...new Set([...networks.map(({ id }) => id), ...(ownId ? [ownId] : [])])]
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
  const { result: networkIds } = usePromiseResult(
    () => listNetworkIds({ networkId, ownId: given?.networkId }),
    [networkId, given?.networkId],
  )
  const isOnAllNetworks = networkHelpers.isAllNetwork(params)
  useEffect(() => {
    // The network that the form begins with may not be offered.
    const [first] = networkIds ?? []
    if (isOnAllNetworks && first && !networkIds?.includes(selectedNetworkId))
      form.setValue('networkId', first)
  }, [isOnAllNetworks, form, networkIds, selectedNetworkId])
  const found = lookup.status === 'found' ? lookup.token : undefined
  const account = { accountId: accountIdForNetwork, networkId: selectedNetworkId }
  const { activation, retryActivation } = useTokenActivation({ ...account, token: found })
  const shownSymbol = found?.symbol.trim() || symbol.trim()

  const add = (onAdded: () => unknown) =>
    tryWithToast(async () => {
      if (!found || !accountIdForNetwork || activation?.status !== 'known') return
      const { serviceCustomToken } = backgroundApiProxy
      const listed = {
        accountId: accountIdForNetwork,
        networkId: selectedNetworkId,
        token: { ...found, symbol: shownSymbol, name: found.name || shownSymbol },
      }
      const { cost } = activation
      if (cost && !(await serviceCustomToken.activateToken({ ...listed, fee: cost.fee }))) return
      await serviceCustomToken.addToken(listed)
      Toast.success({
        title: formatMessage(
          { id: ETranslations.manage_token_added },
          { symbol: cleanTokenSymbol(shownSymbol) },
        ),
      })
      appEventBus.emit(EAppEventBusNames.AccountDataUpdate)
      await onAdded()
    })

  return {
    form,
    lookup,
    retry,
    activation,
    retryActivation,
    selectedNetworkId,
    /** Those to choose from; none where the network is settled. */
    networkIds: isOnAllNetworks ? (networkIds ?? []) : undefined,
    hasNoAddress: isChecked && !accountIdForNetwork,
    runCheckAccountExist,
    canAdd: Boolean(shownSymbol) && activation?.status === 'known',
    add,
  }
}
