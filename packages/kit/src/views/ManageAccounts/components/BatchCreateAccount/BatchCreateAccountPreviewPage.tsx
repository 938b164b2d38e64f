/*
 * Previews the accounts of a wallet on one network and creates the ticked ones in a single batch.
 * Network and address type decide what `usePreviewedAccounts` lists, `useSelection` keeps the
 * ticks, and `planBatch` turns them into the request that `createAccounts` runs behind a password
 * prompt. With a readable range from the route the page shows just that range; without one it
 * turns through pages of ten.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ListView, Page, SizableText, YStack, type ListViewHandle } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { listAddressNetworkIds } from '@kit/utils/listAddressNetworkIds'
import { BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT as max } from '@shared/constants/batchCreateAccounts'
import { ETranslations } from '@shared/locale/ETranslations'
import { EAccountManagerStacksRoutes, type AccountManagerStacksParamList } from '@shared/routes'
import { AccountsTarget } from './AccountsTarget'
import { createAccounts } from './createAccounts'
import { PageTurner } from './PageTurner'
import { planBatch, rangeOfPage, readRange } from './planBatch'
import { PreviewedAccountRow } from './PreviewedAccountRow'
import { PreviewHeading } from './PreviewHeading'
import { PreviewPlaceholder } from './PreviewPlaceholder'
import { usePreviewedAccounts } from './usePreviewedAccounts'
import { useSelection } from './useSelection'

type BatchCreateAccountPreviewPageProps = {
  walletId: string
  defaultNetworkId: string
  /** A number, counted from 1. With it and `defaultCount` the page shows these accounts alone. */
  defaultFrom?: string
  /**
   * Amounts above the limit for one network are cut: '101' from '1' on shows the indexes 0 to 99.
   */
  defaultCount?: string
}

/** The accounts that a wallet has and could have on a network. Those that are chosen are created in one go. */
export function BatchCreateAccountPreviewPage({
  walletId,
  defaultNetworkId,
  defaultFrom: from,
  defaultCount: count,
}: BatchCreateAccountPreviewPageProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<AccountManagerStacksParamList>()
  const [chosenNetworkId, setNetworkId] = useState<string>()
  // Kept together with its network, so that a type lapses when the network changes.
  const [type, setType] = useState<{ networkId: string; deriveType: string }>()
  const [page, setPage] = useState(1)
  const list = useRef<ListViewHandle>(null)
  const { result: networkIds } = usePromiseResult(() => listAddressNetworkIds({ walletId }), [walletId])
  // The default network stands while the list loads. If the wallet turns out not to offer it, the
  // first one on offer takes its place, unless the user has chosen another.
  const isOffered = !networkIds || networkIds.includes(defaultNetworkId)
  const networkId = chosenNetworkId ?? (isOffered ? defaultNetworkId : networkIds[0])
  // Undefined after a switch of networks, until the selector reports a type for the new one.
  const deriveType = type?.networkId === networkId ? type.deriveType : undefined

  const range = readRange({ from, count })
  // From '3' and count '4' give the indexes 2 to 5. Without a range, page 2 gives 10 to 19.
  const shown = range ?? rangeOfPage(page)
  const preview = usePreviewedAccounts({ walletId, networkId, deriveType, range: shown })
  const { accounts, added } = preview

  // Takes `range` rather than `shown`, so that turning a page doesn't change what the selection is
  // about.
  const { chosen, isChosen, select } = useSelection({ networkId, deriveType, range, added })

  // The batch is planned at the press, but `run` is handed over as a function, because
  // `createAccounts` asks for the password before it starts anything.
  const create = () => {
    if (!deriveType) return undefined
    const batch = planBatch({ walletId, networkId, deriveType, range, chosen })
    const run = () => backgroundApiProxy.serviceBatchCreateAccount.startBatchCreateAccountsFlow(batch)
    return createAccounts({ walletId, navigation, run })
  }

  // Accounts that can still be ticked. The heading counts and chooses among these alone, so its
  // numbers concern the accounts on display, while the footer counts all of `chosen`.
  const free = accounts?.filter(({ isAdded }) => !isAdded) ?? []
  // Starts the form on the network in use, which may differ from the default one.
  const openForm = () =>
    navigation.push(EAccountManagerStacksRoutes.BatchCreateAccountForm, { walletId, networkId })
  // All pages share one list, which would otherwise keep its scroll position and open the next
  // page somewhere in the middle.
  const turnTo = (next: number) => {
    list.current?.scrollToIndex({ index: 0, animated: false })
    setPage(next)
  }
  const createText = formatMessage({ id: ETranslations.global_create })
  // Confirming needs loaded accounts and between 1 and `max` chosen ones. Above that a message
  // appears, and the choice is left to the user to reduce. A fixed range has neither page turner
  // nor link to the form.
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.global_manage_accounts })} />
      <Page.Body>
        <ListView
          ref={list}
          flex={1}
          data={accounts}
          estimatedItemSize={64}
          keyExtractor={({ index }) => String(index)}
          renderItem={({ item }) => (
            <PreviewedAccountRow
              account={item}
              isChosen={isChosen(item)}
              onChange={(next) => select([item], next)}
            />
          )}
          ListHeaderComponent={
            <YStack px="$5" gap="$1">
              <AccountsTarget
                networkIds={networkIds}
                networkId={networkId}
                onNetworkChange={setNetworkId}
                deriveType={deriveType}
                onDeriveTypeChange={(next) => setType({ networkId, deriveType: next })}
              />
              <PreviewHeading
                range={shown}
                freeCount={free.length}
                chosenCount={free.filter(isChosen).length}
                onChooseAll={(next) => select(free, next)}
                onOpenForm={range ? undefined : openForm}
              />
            </YStack>
          }
          ListEmptyComponent={<PreviewPlaceholder failure={preview.failure} onRetry={preview.retry} />}
        />
      </Page.Body>
      <Page.Footer>
        <Page.FooterActions
          onConfirmText={chosen.length > 0 ? `${createText} (${chosen.length})` : createText}
          confirmButtonProps={{ disabled: !accounts || chosen.length === 0 || chosen.length > max }}
          onConfirm={create}
        >
          {chosen.length > max && (
            <SizableText size="$bodyMd" color="$textCritical" aria-live="polite">
              {formatMessage({ id: ETranslations.wallet_accounts_amount_limit }, { max })}
            </SizableText>
          )}
          {!range && <PageTurner page={page} onChange={turnTo} />}
        </Page.FooterActions>
      </Page.Footer>
    </Page>
  )
}
