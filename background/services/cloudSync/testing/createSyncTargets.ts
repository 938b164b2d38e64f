/*
 * Provides fixed sample records, one for each data type of the sync, for tests that compare
 * devices. Ids that a device gives out contain the name passed in, while the contents stay the
 * same, so two calls with different names give records that mean the same things under different
 * ids. A second function starts from the sample wallet and turns it into one that belongs to a
 * hardware device.
 */
import { EVudadCloudSyncDataType as Type } from '@shared/enums/cloudSyncDataType'
import { ENetworkStatus } from '@shared/enums/networkStatus'
import { ECustomTokenStatus } from '@shared/enums/tokenList'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'
import type { SyncTarget } from '../../../dbs/local/syncItems/SyncTarget'

const address = '0x52908400098527886E0F7030069857D2E4169EE7'

/** The same things on any device of one user, each with the ids that the device gave them. */
export function createSyncTargets(device: string): { [DataType in Type]: SyncTarget<DataType> } {
  const walletId = `hd-${device}`
  const wallet: RefilledWallet = {
    id: walletId,
    name: 'Savings',
    type: 'hd',
    hash: 'hash of the phrase',
    backuped: true,
    accounts: [],
    walletNo: 1,
    walletOrder: 1,
    nextIds: {},
  }
  // For 'phone', the wallet is 'hd-phone' and this account 'hd-phone--0'.
  const indexedAccountId = `${walletId}--0`
  // The device's name is not part of it, so a watched address has the same id everywhere.
  const accountId = `watching--60--${address}`
  // The return type asks for an entry for each member of the enum, so a new data type doesn't
  // compile until it has a sample here.
  return {
    Lock: { dataType: Type.Lock, targetId: 'lock', encryptedSecurityPasswordR1ForServer: 'S_SP_R1@00' },
    Wallet: { dataType: Type.Wallet, targetId: walletId, wallet },
    IndexedAccount: {
      dataType: Type.IndexedAccount,
      targetId: indexedAccountId,
      wallet,
      indexedAccount: { id: indexedAccountId, idHash: device, walletId, name: 'Rent', index: 0 },
    },
    Account: {
      dataType: Type.Account,
      targetId: accountId,
      account: {
        id: accountId,
        name: 'Watched',
        path: '',
        coinType: '60',
        impl: 'evm',
        pub: '',
        address,
        addresses: {},
      },
    },
    BrowserBookmark: {
      dataType: Type.BrowserBookmark,
      bookmark: { url: 'https://site.example', title: 'Site' },
    },
    AddressBook: {
      dataType: Type.AddressBook,
      addressBookItem: { id: device, name: 'Ann', address, networkId: 'evm--1', memo: 'rent' },
    },
    MarketWatchList: {
      dataType: Type.MarketWatchList,
      watchListItem: { chainId: 'evm--1', contractAddress: address, isNative: false },
    },
    CustomToken: {
      dataType: Type.CustomToken,
      customToken: {
        $key: `evm--1_${address}_${address}`,
        accountId: `${walletId}--m/44'/60'/0'/0/0`,
        accountXpubOrAddress: address,
        networkId: 'evm--1',
        address,
        name: 'Token',
        symbol: 'TKN',
        decimals: 18,
        logoURI: '',
        isNative: false,
        riskLevel: 0,
        tokenStatus: ECustomTokenStatus.Custom,
      },
    },
    CustomNetwork: {
      dataType: Type.CustomNetwork,
      customNetwork: {
        id: 'evm--4711',
        impl: 'evm',
        chainId: '4711',
        code: 'own',
        shortcode: 'own',
        shortname: 'own',
        name: 'Own',
        symbol: 'OWN',
        decimals: 18,
        logoURI: '',
        feeMeta: { decimals: 9, symbol: 'Gwei' },
        status: ENetworkStatus.LISTED,
        isTestnet: false,
        defaultEnabled: true,
      },
    },
    CustomRpc: {
      dataType: Type.CustomRpc,
      customRpc: { networkId: 'evm--1', rpc: 'https://node.example', enabled: true, isCustomNetwork: false },
    },
  }
}

/**
 * The deviceId stays the same for each phone, while the id is replaced below: two phones know one
 * device under different ids.
 */
const hardware: RefilledDevice = {
  id: '',
  name: 'Device',
  connectId: '',
  uuid: '',
  deviceId: 'serial',
  deviceType: '',
  settingsRaw: '',
  features: '',
  createdAt: 0,
  updatedAt: 0,
}

/** A wallet on a device, which has an id of its own on each phone. */
export function createDeviceWalletTarget(
  phone: string,
  fields: Pick<RefilledWallet, 'type'> & Partial<RefilledWallet>,
): SyncTarget<Type.Wallet> {
  const { Wallet } = createSyncTargets(phone)
  // The order counts. The hash of the sample is removed first, and the caller's fields come last,
  // so their type replaces 'hd' and they can set a hash or another associatedDevice.
  const wallet = { ...Wallet.wallet, hash: undefined, associatedDevice: phone, ...fields }
  // The device gets the id that associatedDevice has by default, so wallet and device refer to
  // each other unless the caller's fields say otherwise.
  return { ...Wallet, wallet, dbDevice: { ...hardware, id: phone } }
}
