/*
 * Sample records of an old database: accounts from a phrase, an imported key, a watched address
 * and a device, with the wallets and networks around them. Records refer to each other by id, so
 * ids are built from shared constants or taken from the accounts and not typed twice. sampleState
 * takes its accounts from here as well.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EDeviceType } from '@shared/enums/deviceType'
import { COINTYPE_BTC, COINTYPE_ETH } from '@shared/networks/coinTypes'
import type { V4DBAccount, V4DBDevice, V4DBWallet } from '@shared/types/v4Records'
import type { V4StoredRecords } from '../v4DbSchemas'

// Everybody can know these phrases and keys: they are for trying out, never for money.

export const samplePhrase = `${'test '.repeat(11)}junk`
export const sampleKey = '8b3a350cf5c34c9194ca85829a2df0ec3153be0318b5e2d3348e872092edffba'

/**
 * This is the device record's own id. It also forms the wallet id and is the link in
 * associatedDevice, so all three must change together.
 */
const deviceId = 'sample-device'
const hwWalletId = `hw-${deviceId}`
/**
 * The key appears both in the account's id and in its pub field, and the two have to agree.
 */
const importedPub = '0337b84de6947b243626cc8b977bb1f1632610614842468dfa8f35dcbbc55a515e'
export const importedAccountId = `imported--${COINTYPE_ETH}--${importedPub}`
const watchedAddress = '0x0D3eB21b6b21833A4939Cfff4810E9AE0758e12C'

/**
 * The path is part of the id: wallet hd-1 with index 1 gives hd-1--m/44'/60'/0'/0/1. The template
 * is the same path with a placeholder where the index stands.
 */
function buildEthAccount({
  walletId,
  index,
  ...keys
}: Pick<V4DBAccount, 'name' | 'address' | 'pub'> & { walletId: string; index: number }): V4DBAccount {
  const path = `m/44'/${COINTYPE_ETH}'/0'/0/${index}`
  return {
    ...keys,
    id: `${walletId}--${path}`,
    type: EDBAccountType.SIMPLE,
    coinType: COINTYPE_ETH,
    path,
    template: `m/44'/${COINTYPE_ETH}'/0'/0/${INDEX_PLACEHOLDER}`,
  }
}

/**
 * The order matters: sampleState skips the first account and takes the second and third as the two
 * Ethereum ones.
 */
export const phraseAccounts: V4DBAccount[] = [
  {
    id: `hd-1--m/84'/${COINTYPE_BTC}'/0'`,
    name: 'Old Bitcoin',
    type: EDBAccountType.UTXO,
    coinType: COINTYPE_BTC,
    path: `m/84'/${COINTYPE_BTC}'/0'`,
    template: `m/84'/${COINTYPE_BTC}'/${INDEX_PLACEHOLDER}'/0/0`,
    address: 'bc1q4qw42stdzjqs59xvlrlxr8526e3nunw7mp73te',
    pub: '',
    xpub: 'zpub6qiy8cvfjiUGpweZnK5zLcKWkizhTsraN95DLyQVvvkp8aevEF8KMzSBnnLix3m9NYqeoLBLEc7G2rJVVCEj1A82gRVN2BXGiWmYosGpCAy',
  },
  buildEthAccount({
    walletId: 'hd-1',
    index: 0,
    name: 'Old savings',
    address: '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266',
    pub: '038318535b54105d4a7aae60c08fc45f9687181b4fdfc625bd1a753fa7397fed75',
  }),
  buildEthAccount({
    walletId: 'hd-1',
    index: 1,
    name: 'Old pocket',
    address: '0x70997970C51812dc3A010C7d01b50e0d17dc79C8',
    pub: '02ba5734d8f7091719471e7f7ed6b9df170dc70cc661ca05e688601ad984f068b0',
  }),
]

/**
 * An account from a single key isn't derived, so its path is empty and it has no template.
 */
export const importedAccount: V4DBAccount = {
  id: importedAccountId,
  name: 'Old key',
  type: EDBAccountType.SIMPLE,
  coinType: COINTYPE_ETH,
  path: '',
  address: '0x9965507D1a55bcC2695C58ba16FB37d819B0A4dc',
  pub: importedPub,
}

/**
 * Only the address is known here, so it takes the place in the id that the public key has for an
 * imported account, and there is no pub.
 */
export const watchedAccount: V4DBAccount = {
  id: `watching--${COINTYPE_ETH}--${watchedAddress}`,
  name: 'Old watched address',
  type: EDBAccountType.SIMPLE,
  coinType: COINTYPE_ETH,
  path: '',
  address: watchedAddress,
}

export const deviceAccount = buildEthAccount({
  walletId: hwWalletId,
  index: 0,
  name: 'Old device account',
  address: '0x58A57ed9d8d624cBD12e2C467D34787555bB1b25',
  pub: '03a70d1ef368ad99e90d509496e9888ee7404e4f4d360376bf521d769cf0c4de46',
})

/**
 * features and payloadJson are JSON texts, not objects. The device id and serial number inside
 * features repeat the deviceId and uuid fields, while `id` is only the key of the record.
 */
export const sampleDevice: V4DBDevice = {
  id: deviceId,
  name: 'Old device',
  mac: '00:00:5E:00:53:01',
  uuid: 'SAMPLE0001',
  deviceId: 'SAMPLE-DEVICE-0001',
  deviceType: EDeviceType.Tarnel,
  features: JSON.stringify({
    device_id: 'SAMPLE-DEVICE-0001',
    kelvra_serial_no: 'SAMPLE0001',
    label: 'Old device',
  }),
  payloadJson: JSON.stringify({ onDeviceInputPin: true }),
  createdAt: Date.UTC(2023, 0, 1),
  updatedAt: Date.UTC(2023, 5, 1),
}

const idsOf = (accounts: V4DBAccount[]) => accounts.map(({ id }) => id)

/**
 * The next index is 2 because the Ethereum accounts above use 0 and 1. Its key must equal their
 * template, or the count wouldn't belong to them.
 */
export const phraseWallet: Partial<V4DBWallet> & { id: string } = {
  id: 'hd-1',
  name: 'Old wallet',
  type: 'hd',
  backuped: true,
  accounts: idsOf(phraseAccounts),
  nextAccountIds: { [`m/44'/${COINTYPE_ETH}'/0'/0/${INDEX_PLACEHOLDER}`]: 2 },
}

/**
 * The wallet finds its device through associatedDevice, which holds the same id as sampleDevice.
 */
export const deviceWallet: Partial<V4DBWallet> & { id: string } = {
  id: hwWalletId,
  name: 'Old device',
  type: 'hw',
  accounts: [deviceAccount.id],
  associatedDevice: deviceId,
  deviceType: sampleDevice.deviceType,
}

/**
 * Each key serves as id, name and type at once: `imported` gives a wallet with the id "imported".
 * A kind with an empty list still gets its wallet, with no accounts.
 */
export const buildSingletonWallets = (wallets: {
  imported: V4DBAccount[]
  watching: V4DBAccount[]
  external: V4DBAccount[]
}) => Object.entries(wallets).map(([id, accounts]) => ({ id, name: id, type: id, accounts: idsOf(accounts) }))

/**
 * Shared by both networks. It is spread first, so a network can override any of these values.
 */
const coin = { decimals: 18, feeDecimals: 9, balance2FeeDecimals: 9, feeSymbol: 'Gwei', enabled: true }

/**
 * One network is a preset and one is the user's own. V4LocalDbAgentBase strips `preset` from its
 * copies, so that difference shows only on the live records.
 */
export const sampleNetworks: V4StoredRecords['Network'][] = [
  {
    ...coin,
    id: 'evm--1',
    name: 'Ethereum',
    impl: 'evm',
    symbol: 'ETH',
    preset: true,
    rpcURL: '',
    position: 1,
  },
  {
    ...coin,
    id: 'evm--31999',
    name: 'Old test network',
    impl: 'evm',
    symbol: 'OLD',
    preset: false,
    rpcURL: 'https://node.example/rpc',
    explorerURL: 'https://explorer.example',
    position: 2,
  },
]
