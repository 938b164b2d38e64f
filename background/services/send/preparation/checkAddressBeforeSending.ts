import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { refuseIfLeft } from '@shared/errors/refuseIfLeft'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import { findAddressBookEntry } from '../../account/profile/findAddressOwner'

/** Asks the user about a recipient that is a contract or known for scams. Throws when the user then cancels. */
export async function checkAddressBeforeSending({
  backgroundApi,
  isWanted = () => true,
  isPaidHere,
  isOrdered,
  ...addresses
}: {
  backgroundApi: BackgroundApi
  networkId: string
  fromAddress: string
  toAddress: string
  /** Whether whoever confirmed the payment still has it before them. */
  isWanted?: () => boolean
  /** Whether the app itself pays the recipient, and not an exchange. */
  isPaidHere?: boolean
  /** Whether the app itself or a reviewed order named the recipient: many deposits are taken by contracts. */
  isOrdered?: boolean
}): Promise<void> {
  const { serviceAccountProfile, servicePromise } = backgroundApi
  const [{ isContract, isScam, isCex, interacted }, isContractByNode] = await Promise.all([
    serviceAccountProfile.getAddressAccountBadge(addresses),
    isOrdered ? false : askNode({ ...addresses, isPaidHere }),
  ])
  if (!isScam && (isOrdered || !(isContract || isContractByNode))) return
  // Exchanges and friends have contracts, too. Asked each time, nobody would read the question any more.
  const checkIsPaidBefore = async () =>
    interacted === EAddressInteractionStatus.UNKNOWN
      ? checkIsInHistory({ ...addresses, backgroundApi })
      : interacted === EAddressInteractionStatus.INTERACTED
  const isKnown = async () =>
    isCex || ((await checkIsSaved({ ...addresses, backgroundApi })) && (await checkIsPaidBefore()))
  if (isPaidHere && !isScam && (await isKnown())) return
  refuseIfLeft(isWanted)
  await new Promise<unknown>((resolve, reject) => {
    const promiseId = servicePromise.createCallback({ resolve, reject })
    const type = isScam ? 'scam' : 'contract'
    appEventBus.emit(EAppEventBusNames.CheckAddressBeforeSending, { promiseId, type })
  })
}

/** The server knows nothing of networks that the user added. */
async function checkIsInHistory({
  backgroundApi,
  networkId,
  fromAddress: accountAddress,
  toAddress,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  fromAddress: string
  toAddress: string
}): Promise<boolean> {
  const payees = await backgroundApi.simpleDb.localHistory.getPayees([{ networkId, accountAddress }])
  return payees.some((payee) => payee.isCertain && isSameAddress({ ...payee, other: toAddress }))
}

/** On whichever network: the book has each address once. */
async function checkIsSaved({
  backgroundApi,
  networkId,
  toAddress: address,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  toAddress: string
}): Promise<boolean> {
  const { addressBookId } = await findAddressBookEntry({ backgroundApi, networkId, address })
  return addressBookId !== undefined
}

/** A node that is silent stops no payment, and a slow one holds none up for long. */
async function askNode({
  networkId,
  toAddress,
  isPaidHere,
}: {
  networkId: string
  toAddress: string
  isPaidHere?: boolean
}): Promise<boolean> {
  try {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    const isContract = vault.checkIsContract(toAddress, isPaidHere)
    return (await Promise.race([isContract, wait(getTimeDurationMs({ seconds: 10 }))])) ?? false
  } catch {
    return false
  }
}
