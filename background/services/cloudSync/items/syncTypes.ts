/*
 * Decides, for each kind of synced data, which records count as the same on two devices and what
 * is sent of them. `identify` gives what a record's key is made of, `describe` turns the same
 * target into the payload, and `needed` says which fields a payload can't lack. Indexed accounts
 * go through the helpers for wallets, so their identity begins with that of their wallet. Whoever
 * builds a target must have looked up the wallet and its device before.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_HD, WALLET_TYPE_HW, WALLET_TYPE_QR } from '@shared/constants/walletTypes'
import { EVudadCloudSyncDataType as Type } from '@shared/enums/cloudSyncDataType'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { DBDevice } from '@shared/types/dbDevice'
import type { DBWallet } from '@shared/types/dbWallet'
import type { SyncPayload, SyncTarget } from '../../../dbs/local/syncItems/SyncTarget'
import { buildTokenKey } from '../../../dbs/simple/customTokenRecords'
import { getRecipientKey } from '../../addressBook/getRecipientKey'

/** Names fields without a value, too: a field that isn't named counts as one that only newer versions know. */
type Complete<Payload> = { [Field in keyof Required<Payload>]: Payload[Field] }

/** By field: `typeof` what nothing here works without. Servers leave out some of the others. */
type Needed<Payload> = {
  /**
   * Fields that may be undefined drop out of the type, so `needed` can't name `memo` or
   * `sortIndex`. What is neither string, number nor boolean falls to 'object', which `typeof` also
   * gives for an array or null.
   */
  [Field in keyof Payload as undefined extends Payload[Field] ? never : Field]: Payload[Field] extends string
    ? 'string'
    : Payload[Field] extends number
      ? 'number'
      : Payload[Field] extends boolean
        ? 'boolean'
        : 'object'
}

type SyncType<DataType extends Type> = {
  /** The same on every device of the user. Nothing for a record that can't be found again on another one. */
  identify: (target: SyncTarget<DataType>) => string | undefined
  describe: (target: SyncTarget<DataType>) => Complete<SyncPayload<DataType>>
  needed: Partial<Needed<SyncPayload<DataType>>>
  /** Nobody proves a deletion: it may take an entry off a list, but never a wallet, an account or its name. */
  isListEntry: boolean
}

/** Keys are made of `identify`. Never change it: devices would no longer find each other's items. */
export const syncTypes: { [DataType in Type]: SyncType<DataType> } = {
  [Type.Lock]: {
    identify: ({ targetId }) => targetId,
    describe: ({ encryptedSecurityPasswordR1ForServer }) => ({
      message: 'lock',
      encryptedSecurityPasswordR1ForServer,
    }),
    needed: { message: 'string', encryptedSecurityPasswordR1ForServer: 'string' },
    isListEntry: false,
  },
  [Type.Wallet]: {
    identify: identifyWallet,
    describe: (target) => ({
      ...describeWallet(target),
      name: target.wallet.name,
      avatar: target.wallet.avatarInfo,
    }),
    needed: { walletType: 'string', name: 'string' },
    isListEntry: false,
  },
  [Type.IndexedAccount]: {
    // Without an identity of the wallet, the account has none: joined regardless, the accounts
    // with index 0 of all such wallets would share one key. A wallet identified as `w` gives
    // `w--0`.
    identify: ({ indexedAccount: { index }, ...owner }) => {
      const wallet = identifyWallet(owner)
      return wallet && joinParts(wallet, String(index))
    },
    describe: ({ indexedAccount: { index, name }, ...owner }) => ({ ...describeWallet(owner), index, name }),
    needed: { walletType: 'string', index: 'number', name: 'string' },
    isListEntry: false,
  },
  [Type.Account]: {
    // These accounts have ids that are made of their key or address alone.
    identify: ({ account: { id: accountId } }) =>
      (accountHelpers.isImportedAccount({ accountId }) || accountHelpers.isWatchingAccount({ accountId })) &&
      !accountHelpers.isUrlAccountFn({ accountId })
        ? accountId
        : undefined,
    describe: ({ account: { id, name } }) => ({ accountId: id, name }),
    needed: { accountId: 'string', name: 'string' },
    isListEntry: false,
  },
  [Type.BrowserBookmark]: {
    identify: ({ bookmark }) => bookmark.url,
    // The spread has to come last: a stored value replaces the undefined, and a field that the
    // bookmark lacks is named all the same.
    describe: ({ bookmark }) => ({ logo: undefined, sortIndex: undefined, ...bookmark }),
    needed: { url: 'string', title: 'string' },
    isListEntry: true,
  },
  [Type.AddressBook]: {
    identify: ({ addressBookItem }) => getRecipientKey(addressBookItem),
    // `id` and `network` stay out of the payload. A target that is rebuilt from one has an empty
    // id, so nothing can find the recipient by it.
    describe: ({ addressBookItem: { id: _id, network: _network, ...item } }) => ({
      memo: undefined,
      note: undefined,
      paymentId: undefined,
      isAllowListed: undefined,
      createdAt: undefined,
      updatedAt: undefined,
      addressChangedAt: undefined,
      ...item,
    }),
    needed: { name: 'string', address: 'string', networkId: 'string' },
    isListEntry: true,
  },
  [Type.MarketWatchList]: {
    identify: ({ watchListItem }) => getWatchListKey(watchListItem),
    describe: ({ watchListItem }) => ({ sortIndex: undefined, ...watchListItem }),
    needed: { chainId: 'string', contractAddress: 'string', isNative: 'boolean' },
    isListEntry: true,
  },
  [Type.CustomToken]: {
    // A token stands in the list of one account, so without that account's key or address it has
    // no identity. The end turns an empty string into undefined.
    identify: ({ customToken }) =>
      (customToken.accountXpubOrAddress && buildTokenKey(customToken)) || undefined,
    describe: ({ customToken: { accountId: _accountId, ...token } }) => ({
      type: undefined,
      totalSupply: undefined,
      uniqueKey: undefined,
      sendAddress: undefined,
      order: undefined,
      networkName: undefined,
      mergeAssets: undefined,
      isAggregateToken: undefined,
      commonSymbol: undefined,
      tokenStatus: undefined,
      accountXpubOrAddress: undefined,
      ...token,
    }),
    needed: {
      $key: 'string',
      networkId: 'string',
      address: 'string',
      name: 'string',
      symbol: 'string',
      decimals: 'number',
    },
    // Tokens are hidden, never deleted.
    isListEntry: false,
  },
  [Type.CustomNetwork]: {
    identify: ({ customNetwork }) => customNetwork.id,
    describe: ({ customNetwork }) => ({
      backendIndex: undefined,
      explorerURL: undefined,
      isCustomNetwork: undefined,
      isAllNetworks: undefined,
      updatedAt: undefined,
      ...customNetwork,
    }),
    needed: {
      id: 'string',
      impl: 'string',
      chainId: 'string',
      name: 'string',
      symbol: 'string',
      decimals: 'number',
      feeMeta: 'object',
    },
    isListEntry: true,
  },
  [Type.CustomRpc]: {
    identify: ({ customRpc }) => customRpc.networkId,
    describe: ({ customRpc }) => ({ updatedAt: undefined, ...customRpc }),
    needed: { networkId: 'string', rpc: 'string', enabled: 'boolean', isCustomNetwork: 'boolean' },
    isListEntry: true,
  },
}

type Owner = { wallet: DBWallet; dbDevice?: Pick<DBDevice, 'deviceId'> }

/**
 * Empty parts keep their place. Separator and order are part of the stored keys, so neither may
 * change.
 */
const joinParts = (...parts: string[]) => parts.join('--')

/**
 * Goes by what the wallet is made of, since its local id means nothing elsewhere: a hash, or a
 * device and what tells its wallets apart.
 */
function identifyWallet({ wallet, dbDevice }: Owner): string | undefined {
  const { type, hash, passphraseState = '', xfp = '' } = wallet
  // Needs no device: wallets with the same hash are one. Without a hash this still returns, so no
  // other branch can give such a wallet an identity.
  if (type === WALLET_TYPE_HD) return hash && joinParts(type, hash)
  if (!dbDevice?.deviceId) return undefined
  // Without a passphrase state the last part is empty: device `d1` gives `type--d1--`, and with
  // the state `p` it is `type--d1--p`.
  if (type === WALLET_TYPE_HW) return joinParts(type, dbDevice.deviceId, passphraseState)
  // Hidden wallets of an air-gapped device differ in their fingerprint alone.
  if (type === WALLET_TYPE_QR) return joinParts(type, dbDevice.deviceId, accountHelpers.getShortXfp({ xfp }))
  // Wallets of other types have no identity, and so their indexed accounts have none either.
  return undefined
}

const describeWallet = ({ wallet, dbDevice }: Owner) => ({
  walletType: wallet.type,
  walletHash: wallet.hash,
  hwDeviceId: dbDevice?.deviceId,
  passphraseState: wallet.passphraseState,
})
