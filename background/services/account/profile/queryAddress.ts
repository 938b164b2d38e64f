import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { AddressQueryResult } from './AddressQueryResult'
import { findAddressBookEntry, findWalletAccount } from './findAddressOwner'
import { findLookAlike } from './findLookAlike'
import { findNamed } from './findNamed'
import { findOwnerElsewhere } from './findOwnerElsewhere'

type AddressQuery = {
  networkId: string
  /** Or a name, with `enableNameSolve`. */
  address: string
  /** The sender. */
  accountId?: string
  /** For addresses that came from the chain itself. */
  skipValidateAddress?: boolean
  enableNameSolve?: boolean
  enableAddressBook?: boolean
  enableWalletName?: boolean
  /** Tells where the user can choose whom the text names. */
  checkNames?: boolean
  /** Refuses what the user knows as an address of another chain, where its key can't open it on this one. */
  checkOtherChains?: boolean
  /** With the latter: the entry of the address book that is being changed. */
  entryId?: string
  /** Refuses the sender's own address where the chain does. */
  checkSendToSelf?: boolean
  /** With one of these, the server is asked for all that it knows of the address. */
  checkInteractionStatus?: boolean
  checkAddressContract?: boolean
}

/** Gathers what was asked for. Of a text that isn't a usable address, only that is told. */
export async function queryAddress({
  backgroundApi,
  networkId,
  address: typed,
  accountId,
  ...wanted
}: AddressQuery & { backgroundApi: BackgroundApi }): Promise<AddressQueryResult> {
  const { serviceAccountProfile, serviceValidator } = backgroundApi
  const input = typed.trim()
  const result: AddressQueryResult = { input }
  if (!wanted.skipValidateAddress) {
    result.validStatus = await serviceValidator.validateAddress({ networkId, address: input })
  }
  if (wanted.enableNameSolve && result.validStatus !== 'valid') {
    await serviceAccountProfile.handleNameSolve(networkId, input, result)
  }
  if (!wanted.skipValidateAddress && result.validStatus !== 'valid') {
    const namedIn = wanted.checkNames && (await findNamed({ backgroundApi, networkId, text: input }))
    if (namedIn) return { ...result, namedIn }
    if (result.problem || result.validStatus !== 'invalid') return result
    const { problem } = await serviceValidator.localValidateAddress({ networkId, address: input })
    return { ...result, ...(problem && { problem }) }
  }

  const address = result.resolveAddress ?? input
  if (wanted.checkSendToSelf && accountId) {
    const recipient = { networkId, accountId, accountAddress: address }
    if (await serviceAccountProfile.verifyCannotSendToSelf(recipient)) {
      return { ...result, validStatus: 'sender' }
    }
  }

  if (wanted.checkOtherChains) {
    const { entryId } = wanted
    const problem = await findOwnerElsewhere({ backgroundApi, networkId, address, entryId })
    if (problem) return { ...result, validStatus: 'invalid', problem }
  }

  const { checkInteractionStatus, checkAddressContract } = wanted
  const query = { backgroundApi, networkId, address }
  const [entry, account, lookAlike] = await Promise.all([
    wanted.enableAddressBook ? findAddressBookEntry(query) : undefined,
    wanted.enableWalletName ? findWalletAccount({ ...query, accountId }) : undefined,
    checkInteractionStatus ? findLookAlike({ ...query, accountId }) : undefined,
    (checkInteractionStatus || checkAddressContract) &&
      serviceAccountProfile.checkAccountBadges({
        networkId,
        accountId,
        toAddress: address,
        checkInteractionStatus,
        checkAddressContract,
        result,
      }),
  ])
  // Whom the user has saved is meant. Anybody can have an address watched.
  const ownId = account?.walletAccountId
  const isKnown = entry?.addressBookId ?? (ownId && !accountHelpers.isWatchingAccount({ accountId: ownId }))
  return { ...result, ...entry, ...account, ...(lookAlike && !isKnown && { lookAlike }) }
}
