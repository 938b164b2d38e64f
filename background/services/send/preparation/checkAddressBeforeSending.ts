import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { refuseIfLeft } from '@shared/errors/refuseIfLeft'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { findAddressBookEntry } from '../../account/profile/findAddressOwner'

/** Asks the user about a recipient that is a contract or known for scams. Throws when the user then cancels. */
export async function checkAddressBeforeSending({
  backgroundApi,
  isWanted = () => true,
  isPaidHere,
  ...addresses
}: {
  backgroundApi: BackgroundApi
  networkId: string
  fromAddress: string
  toAddress: string
  /** Whether whoever confirmed the payment still has it before them. */
  isWanted?: () => boolean
  /** By a payment of the app's own, not by an exchange. */
  isPaidHere?: boolean
}): Promise<void> {
  const { serviceAccountProfile, servicePromise } = backgroundApi
  const [{ isContract, isScam, isCex, interacted }, isContractByNode] = await Promise.all([
    serviceAccountProfile.getAddressAccountBadge(addresses),
    askNode({ ...addresses, isPaidHere }),
  ])
  if (!isContract && !isContractByNode && !isScam) return
  // Exchanges and friends have contracts, too. Asked each time, nobody would read the question any more.
  const isPaidBefore = interacted === EAddressInteractionStatus.INTERACTED
  const isKnown = async () => isCex || (isPaidBefore && (await checkIsSaved({ ...addresses, backgroundApi })))
  if (isPaidHere && !isScam && (await isKnown())) return
  refuseIfLeft(isWanted)
  await new Promise<unknown>((resolve, reject) => {
    const promiseId = servicePromise.createCallback({ resolve, reject })
    const type = isScam ? 'scam' : 'contract'
    appEventBus.emit(EAppEventBusNames.CheckAddressBeforeSending, { promiseId, type })
  })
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

/** A node that is silent stops no payment. */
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
    return await (await vaultFactory.getChainOnlyVault({ networkId })).checkIsContract(toAddress, isPaidHere)
  } catch {
    return false
  }
}
