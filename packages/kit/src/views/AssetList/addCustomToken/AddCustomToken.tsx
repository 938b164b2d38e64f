import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Form, Page, Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { EModalAssetListRoutes, ModalAssetListParamList } from '@shared/routes'
import { ActivationNote } from './ActivationNote'
import { CreateAddressButton } from './CreateAddressButton'
import { NetworkField } from './NetworkField'
import { TokenFields } from './TokenFields'
import { useAddToken } from './useAddToken'
import { useAddTokenForm } from './useAddTokenForm'
import { useCheckAccountExist } from './useCheckAccountExist'
import { useTokenActivation } from './useTokenActivation'

type AddCustomTokenProps = ModalAssetListParamList[EModalAssetListRoutes.AddCustomTokenModal]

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

/** Lists a token that the account may have nothing of yet. */
export function AddCustomToken({ token: given, ...params }: AddCustomTokenProps) {
  const { walletId, networkId, indexedAccountId } = params
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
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

  const add = () =>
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
      navigation.pop()
    })

  const hasNoAddress = isChecked && !accountIdForNetwork
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.manage_token_custom_token_title })} />
      <Page.Body px="$5" pb="$5">
        <Form form={form}>
          <NetworkField networkIds={isOnAllNetworks ? (networkIds ?? []) : undefined} />
          <TokenFields networkId={selectedNetworkId} lookup={lookup} onRetry={retry} />
        </Form>
        <ActivationNote activation={activation} onRetry={retryActivation} />
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.manage_token_custom_token_button })}
        confirmButtonProps={{ disabled: !shownSymbol || activation?.status !== 'known' }}
        onConfirm={add}
        confirmButton={
          hasNoAddress && indexedAccountId ? (
            <CreateAddressButton
              walletId={walletId}
              indexedAccountId={indexedAccountId}
              networkId={selectedNetworkId}
              onCreated={runCheckAccountExist}
            />
          ) : undefined
        }
      />
    </Page>
  )
}
