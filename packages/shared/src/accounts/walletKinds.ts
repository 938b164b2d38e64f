/*
 * Tells from an id alone what kind of wallet it belongs to. Ids of HD, hardware and QR wallets
 * begin with their type and a dash, while the wallets of single accounts have the bare type as
 * their id. Checks on accounts cut out the wallet's id and hand it to the checks on wallets, so
 * both follow the same rules.
 */
import { SEPERATOR } from '@shared/constants/idSeparator'
import {
  WALLET_TYPE_EXTERNAL,
  WALLET_TYPE_HD,
  WALLET_TYPE_HW,
  WALLET_TYPE_IMPORTED,
  WALLET_TYPE_QR,
  WALLET_TYPE_WATCHING,
} from '@shared/constants/walletTypes'

type WalletIdArgument = { walletId?: string }
type AccountIdArgument = { accountId?: string }

/**
 * Typed to allow undefined so that a missing wallet id can be looked up as it is.
 */
const singletonWalletIds: (string | undefined)[] = [
  WALLET_TYPE_IMPORTED,
  WALLET_TYPE_WATCHING,
  WALLET_TYPE_EXTERNAL,
]

/**
 * The dash keeps a bare type, or a longer word that begins with it, from matching. A missing id
 * has no kind.
 */
const hasKind = (walletId: string | undefined, kind: string) => walletId?.startsWith(`${kind}-`) ?? false

export const isHdWallet = ({ walletId }: WalletIdArgument): boolean => hasKind(walletId, WALLET_TYPE_HD)
export const isHwWallet = ({ walletId }: WalletIdArgument): boolean => hasKind(walletId, WALLET_TYPE_HW)
export const isQrWallet = ({ walletId }: WalletIdArgument): boolean => hasKind(walletId, WALLET_TYPE_QR)
export const isImportedWallet = ({ walletId }: WalletIdArgument): boolean => walletId === WALLET_TYPE_IMPORTED
export const isWatchingWallet = ({ walletId }: WalletIdArgument): boolean => walletId === WALLET_TYPE_WATCHING
export const isExternalWallet = ({ walletId }: WalletIdArgument): boolean => walletId === WALLET_TYPE_EXTERNAL

export const isHwOrQrWallet = (wallet: WalletIdArgument): boolean => isHwWallet(wallet) || isQrWallet(wallet)

/** The wallets of single accounts, which exist once each. */
export const isOthersWallet = ({ walletId }: WalletIdArgument): boolean =>
  singletonWalletIds.includes(walletId)

/** Every id of an account or an indexed account begins with the id of its wallet. */
export const getWalletIdFromAccountId = ({ accountId = '' }: AccountIdArgument): string =>
  accountId.split(SEPERATOR)[0] ?? ''

/**
 * Turns a check on wallets into one on accounts.
 */
const ofOwner =
  (isKind: (wallet: WalletIdArgument) => boolean) =>
  (account: AccountIdArgument): boolean =>
    isKind({ walletId: getWalletIdFromAccountId(account) })

/**
 * These calls run while the module loads, so the constants that they use must be defined above
 * them.
 */
export const isHdAccount = ofOwner(isHdWallet)
export const isHwAccount = ofOwner(isHwWallet)
export const isQrAccount = ofOwner(isQrWallet)
export const isHwOrQrAccount = ofOwner(isHwOrQrWallet)
export const isImportedAccount = ofOwner(isImportedWallet)
export const isWatchingAccount = ofOwner(isWatchingWallet)
export const isExternalAccount = ofOwner(isExternalWallet)
export const isOthersAccount = ofOwner(isOthersWallet)
