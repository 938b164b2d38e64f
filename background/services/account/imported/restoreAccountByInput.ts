import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encodeSensitiveTextAsync } from '@secret/index'
import type { GeneralInput, PreparedAccount } from '@chains/base/types'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { SEPERATOR } from '@shared/constants/idSeparator'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ImportOptions, ImportResult } from './addPreparedAccounts'

// Accounts of another device come with what they were made from. Failures show only in what was added.

type Restoring = { backgroundApi: BackgroundApi; networkId: string; skipEventEmit?: boolean }
type RestoredAccounts = { addedAccounts: PreparedAccount[] }

export async function restoreImportedAccountByInput({
  importedAccount: account,
  privateKey,
  ...restoring
}: Restoring & {
  /** As it is on the other device. */
  importedAccount: DBAccount
  /** The exported key. */
  input: string
  /** Hex. */
  privateKey: string
}): Promise<RestoredAccounts> {
  const { serviceAccount } = restoring.backgroundApi
  return restoreAccount({
    ...restoring,
    account,
    validatePrivateKey: true,
    validateXprvt: true,
    add: async (options) => {
      const credential = await encodeSensitiveTextAsync({ text: privateKey })
      return serviceAccount.addImportedAccountWithCredential({ ...options, credential })
    },
  })
}

export async function restoreWatchingAccountByInput({
  watchingAccount: account,
  ...restoring
}: Restoring & {
  /** As it is on the other device. */
  watchingAccount: DBAccount
  /** An address or an extended public key. */
  input: string
}): Promise<RestoredAccounts> {
  const { input, backgroundApi } = restoring
  return restoreAccount({
    ...restoring,
    account,
    validateAddress: true,
    validateXpub: true,
    add: (options) => backgroundApi.serviceAccount.addWatchingAccount({ ...options, input }),
  })
}

type ToRestore = Restoring & GeneralInput & { account: DBAccount }

async function restoreAccount({
  add,
  ...toRestore
}: ToRestore & { add: (options: ImportOptions) => Promise<ImportResult> }): Promise<RestoredAccounts> {
  const { account, networkId, skipEventEmit } = toRestore
  const { name, address } = account
  const deriveTypes = await findDeriveTypes(toRestore)
  const addedAccounts: PreparedAccount[] = []
  for (const deriveType of deriveTypes) {
    try {
      const { accounts } = await add({
        networkId,
        deriveType,
        name,
        fallbackName: name,
        skipAddIfNotEqualToAddress: deriveTypes.length > 1 ? address : undefined,
        skipEventEmit,
      })
      addedAccounts.push(...accounts)
    } catch {
      // Another way of deriving may fit.
    }
  }
  return { addedAccounts }
}

/** The address tells it best. Where it doesn't, several ways may fit the input. */
async function findDeriveTypes({
  backgroundApi,
  account,
  networkId,
  input,
  validateAddress,
  validateXpub,
  validatePrivateKey,
  validateXprvt,
}: ToRestore): Promise<(string | undefined)[]> {
  const { serviceNetwork } = backgroundApi
  const { id: accountId, address, template } = account
  const ofAddress =
    address && (await orNothing(serviceNetwork.getDeriveTypeByAddress({ networkId, address })))
  if (ofAddress) return [(await checkIsTyped({ backgroundApi, account })) ? undefined : ofAddress]
  const ofInput = await orNothing(
    serviceNetwork.getAccountImportingDeriveTypes({
      accountId,
      networkId,
      template,
      input: await encodeSensitiveTextAsync({ text: input }),
      validateAddress,
      validateXpub,
      validatePrivateKey,
      validateXprvt,
    }),
  )
  return ofInput?.length ? ofInput : ['default']
}

/**
 * Who watches a typed address named no way of deriving it, and the account's id has none. Earlier apps restored it with one.
 * In the form that isn't here, the same address would be there twice.
 */
async function checkIsTyped({
  backgroundApi: { localDb },
  account,
}: Pick<ToRestore, 'backgroundApi' | 'account'>): Promise<boolean> {
  const { coinType, address } = account
  const typedId = accountHelpers.buildWatchingAccountId({ coinType, address })
  const isOfAddress = ({ id }: DBAccount) => id === typedId || id.startsWith(`${typedId}${SEPERATOR}`)
  if (!isOfAddress(account)) return false
  const { accounts } = await localDb.getAllAccounts()
  return (accounts.find(isOfAddress) ?? account).id === typedId
}

const orNothing = <Result>(search: Promise<Result>): Promise<Result | undefined> =>
  search.catch(() => undefined)
