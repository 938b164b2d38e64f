/*
 * Shows an account's address on each network, main networks before test networks, and acts on a
 * press. The route's parameters go to loadWalletAddresses, whose rows are filtered for the mode
 * and become the sections. A press ends in the explorer, on the page of address types, in the
 * clipboard or in the creation of an address. What is created on the way is remembered in
 * hasCreated and announced once, when the page unmounts.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Page, SectionHeader, SectionList, Spinner, useClipboard } from '@components/index'
import { EmptyFailure } from '@kit/components/Empty'
import { useCreateAddress } from '@kit/components/AccountSelector/useCreateAddress'
import { toAddressTypeLabel } from '@kit/components/AddressTypeSelector/toAddressTypeLabel'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getCopiedAddressText } from '@kit/utils/getCopiedAddressText'
import { openExplorerAddressUrl } from '@kit/utils/openExplorer'
import { EDeriveAddressActionType, EWalletAddressActionType } from '@shared/enums/addressActions'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalWalletAddressRoutes, type ModalWalletAddressParamList } from '@shared/routes'
import { AddressRow } from '../AddressRow'
import { loadWalletAddresses, type WalletAddressItem } from './loadWalletAddresses'

/**
 * The route gets another name here because the component below is called WalletAddress too.
 */
const { WalletAddress: thisPage, DeriveTypesAddress } = EModalWalletAddressRoutes

export function WalletAddress() {
  const intl = useIntl()
  const { copyText } = useClipboard()
  const navigation = useAppNavigation<ModalWalletAddressParamList>()
  const { params } = useAppRoute<ModalWalletAddressParamList, typeof thisPage>()
  const { title, indexedAccountId, actionType, walletId } = params
  const isForExplorer = actionType === EWalletAddressActionType.ViewInExplorer
  // A ref, since nothing on screen depends on it and the unmount handler must read the latest
  // value.
  const hasCreated = useRef(false)

  // A failure becomes null, which leaves undefined to mean that loading goes on. renderEmpty
  // relies on this difference.
  const { result, run } = usePromiseResult(() => loadWalletAddresses(params).catch(() => null), [params])
  const reload = () => run({ alwaysSetState: true })
  const { create, isCreating } = useCreateAddress({
    onCreated: () => {
      hasCreated.current = true
      return reload()
    },
  })

  // The order of the checks matters. A row that stands for several types may have an address as
  // well, yet it must lead to the page of types, so that is asked before copying. Creation is left
  // for rows with neither.
  const press = ({ network, deriveType, address, hasSeveralTypes }: WalletAddressItem) => {
    const networkId = network.id
    if (isForExplorer) return openExplorerAddressUrl({ networkId, address: address ?? '' })
    if (hasSeveralTypes) {
      return navigation.push(DeriveTypesAddress, {
        networkId,
        indexedAccountId,
        actionType: EDeriveAddressActionType.Copy,
        onUnmounted: ({ isAccountCreated }) => {
          // Keeps an earlier true: closing the page of types without creating there must not undo
          // what was created here.
          hasCreated.current ||= isAccountCreated
          void reload()
        },
      })
    }
    if (address) return copyText(address, getCopiedAddressText({ accountId: walletId }))
    return create({ walletId, indexedAccountId, networkId, deriveType })
  }

  // Parts that don't apply are dropped before joining, so a plain network shows its name without a
  // separator.
  const nameOf = ({ network, otherType, isReceiveOnly }: WalletAddressItem) =>
    [
      network.name,
      otherType && toAddressTypeLabel(otherType, intl),
      isReceiveOnly && intl.formatMessage({ id: ETranslations.wallet_receive_only }),
    ]
      .filter(Boolean)
      .join(' · ')
  // The explorer needs both an address and a site to open, so rows lacking either are left out in
  // that mode. Otherwise a row without an address stays, since a press creates it.
  const isOffered = ({ network, address }: WalletAddressItem) =>
    !isForExplorer || Boolean(address && network.explorerURL)
  // Empty sections are removed so that no header stands alone. While loading or after a failure
  // none are left, and the list shows renderEmpty instead.
  const sections = [
    { titleId: ETranslations.global_networks, data: result?.mainnetItems.filter(isOffered) ?? [] },
    { titleId: ETranslations.global_testnet, data: result?.testnetItems.filter(isOffered) ?? [] },
  ].filter(({ data }) => data.length > 0)

  const renderEmpty = () => {
    if (result === undefined) return <Spinner size="large" py="$20" />
    if (result)
      return <Empty icon="GlobusOutline" title={intl.formatMessage({ id: ETranslations.global_no_data })} />
    return <EmptyFailure onRetry={reload} />
  }
  return (
    <Page
      onUnmounted={() => {
        if (hasCreated.current) appEventBus.emit(EAppEventBusNames.AccountDataUpdate)
      }}
    >
      <Page.Header title={title || intl.formatMessage({ id: ETranslations.copy_address_modal_title })} />
      <Page.Body>
        <SectionList
          flex={1}
          sections={sections}
          keyExtractor={({ network, deriveType }) => `${network.id} ${deriveType}`}
          ListEmptyComponent={renderEmpty()}
          renderSectionHeader={({ section }) => (
            <SectionHeader title={intl.formatMessage({ id: section.titleId })} />
          )}
          renderItem={({ item }) => (
            <AddressRow
              title={nameOf(item)}
              address={item.address}
              icon={isForExplorer ? 'OpenOutline' : 'Copy3Outline'}
              avatar={<NetworkAvatar networkId={item.network.id} size="$10" />}
              isCreating={isCreating({ networkId: item.network.id, deriveType: item.deriveType })}
              onPress={() => press(item)}
            />
          )}
        />
      </Page.Body>
    </Page>
  )
}
