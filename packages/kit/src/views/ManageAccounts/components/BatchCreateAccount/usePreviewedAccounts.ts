/*
 * Derives the accounts of an index range for a preview and marks those that the wallet already
 * has. Two requests run side by side: the derivation depends on wallet, network, address type and
 * range, while the wallet's own accounts and names don't depend on the range and are loaded again
 * on account events. The hook joins both by index, so a reload of the second updates the rows
 * without deriving anything anew. A failed derivation comes back as a text, next to the function
 * that retries it.
 */
import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { getDerivedAddress } from '@kit/utils/getDerivedAddress'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { getErrorText } from '@shared/errors/getErrorText'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { WalletAccount } from '@shared/types/walletAccountsByDeriveType'
import { listIndexes, type IndexRange } from './planBatch'

export type PreviewedAccount = {
  index: number
  name: string
  address: string
  path: string
  /** The wallet has it already. */
  isAdded: boolean
}

type Target = {
  walletId: string
  networkId: string
  /** Missing until it is known. */
  deriveType?: string
}

/** What the wallet has on the network, and how its accounts are called. */
async function loadOwnAccounts({ walletId, networkId, deriveType = '' }: Target) {
  const { serviceAccount } = backgroundApiProxy
  const [accounts, { indexedAccounts }] = await Promise.all([
    serviceAccount.getWalletAccountsByDeriveType({ walletId, networkId }),
    serviceAccount.getAllIndexedAccounts(),
  ])
  // The indexed accounts of all wallets come back. Without this filter, another wallet's account
  // with the same index could overwrite a name in the map below.
  const own = indexedAccounts.filter((account) => account.walletId === walletId)
  return {
    added: new Set((accounts[deriveType] ?? []).flatMap(({ account }) => account.pathIndex ?? [])),
    names: new Map(own.map(({ index, name }) => [index, name])),
  }
}

/** What the accounts still need, where the user closed what asked for it. */
const needs = [
  { className: EKelvraErrorClassNames.PasswordPromptDialogCancel, id: ETranslations.auth_enter_passcode },
  { className: EKelvraErrorClassNames.SecureQRCodeDialogCancel, id: ETranslations.air_gap_keys_missing },
]

function describeFailure(error: unknown): string {
  // The first entry whose class matches decides. An error that matches none is described by its
  // own text.
  const need = needs.find(({ className }) => errorHelpers.isErrorByClassName({ error, className }))
  return need ? appLocale.intl.formatMessage({ id: need.id }) : getErrorText(error)
}

/** Neither while the address type isn't known. */
type Derived = { accounts?: WalletAccount['account'][]; failure?: string }

async function derive({ deriveType, range, ...target }: Target & { range: IndexRange }): Promise<Derived> {
  // Neither accounts nor a failure: to the caller this looks the same as a derivation that is
  // still running.
  if (!deriveType) return {}
  try {
    const { accountsForCreate } = await withPromptPasswordVerify({
      run: () =>
        backgroundApiProxy.serviceBatchCreateAccount.previewBatchBuildAccounts({
          ...target,
          deriveType,
          indexes: listIndexes(range),
          saveToCache: true,
        }),
    })
    return { accounts: accountsForCreate }
  } catch (error) {
    // Returned, not thrown, so that the failure gets the scope it belongs to and is dropped as
    // soon as the range changes.
    return { failure: describeFailure(error) }
  }
}

/**
 * One constant object, so that added and names stay identical between renders until the own
 * accounts are there. New ones on each render would defeat the useMemo below.
 */
const nothing = { added: new Set<number>(), names: new Map<number, string>() }

/** The accounts of a range as they are or would be. Missing while they are derived. */
export function usePreviewedAccounts({ range, ...target }: Target & { range: IndexRange }) {
  const { walletId, networkId, deriveType } = target
  const { fromIndex, toIndex } = range
  // A text compares by value: a new range object with the same two indexes doesn't start another
  // derivation.
  const scope = JSON.stringify([walletId, networkId, deriveType, fromIndex, toIndex])
  const { result: derived, run: retry } = usePromiseResult(
    async () => ({ scope, ...(await derive({ ...target, range })) }),
    [scope],
    { undefinedResultIfReRun: true },
  )
  const { result: own, run: reload } = usePromiseResult(
    async () => loadOwnAccounts(target),
    [walletId, networkId, deriveType],
    { undefinedResultIfReRun: false },
  )
  const look = () => reload({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.AccountUpdate, look)
  useAppEvent(EAppEventBusNames.AddDBAccountsToWallet, look)

  const { added, names } = own ?? nothing
  // What was derived for another range may still be on the screen.
  const current = derived?.scope === scope ? derived : undefined
  // Missing until both requests have answered, and also after a failed derivation. Accounts
  // without a path index are left out. An index without a name of its own gets a default one
  // counted from 1, so index 0 is built with 1.
  const accounts = useMemo(
    () =>
      own &&
      current?.accounts?.flatMap(({ pathIndex: index, path, ...account }): PreviewedAccount | never[] =>
        index === undefined
          ? []
          : {
              index,
              name: names.get(index) ?? accountHelpers.buildBaseAccountName({ nextAccountId: index + 1 }),
              address: getDerivedAddress(account),
              path,
              isAdded: added.has(index),
            },
      ),
    [own, current, added, names],
  )
  return { accounts, added, failure: current?.failure, retry }
}
