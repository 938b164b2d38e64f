/*
 * Builds sample states of the account selector and a store filled with them. slotOn puts a slot
 * together from a network and the parts given, and accountAt makes the accounts for it.
 * createSampleStore then writes the slots to the atom by number. The slots are built when the
 * module loads, so the network lookups happen then, too.
 */
import { EJotaiContextStoreNames } from '@background/states/atoms'
import { activeAccountsAtom, type ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { JotaiContextStore } from '@kit/states/jotai/jotaiContextStore'
import { ALL_NETWORK_ACCOUNT_MOCK_ADDRESS } from '@shared/constants/tokenAddresses'
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { RefilledWallet } from '@shared/types/refilledRecords'

const { eth, btc, zodoradaz } = presetNetworksMap

const wallet: RefilledWallet = {
  id: 'hd-1',
  name: 'Savings',
  type: 'hd',
  backuped: true,
  accounts: [],
  walletNo: 1,
  walletOrder: 1,
  nextIds: {},
  avatarInfo: { img: 'fox' },
}

const indexedAccount = {
  id: 'hd-1--0',
  idHash: '',
  walletId: wallet.id,
  name: 'Account 1',
  index: 0,
  order: 0,
}

/**
 * Uses one address for each of the address fields. The id starts with the id of the sample wallet,
 * so slots with another wallet replace it.
 */
const accountAt = (address: string): NetworkAccount => ({
  id: `hd-1--${address}`,
  name: indexedAccount.name,
  path: '',
  coinType: '',
  impl: '',
  pub: '',
  address,
  addresses: {},
  addressDetail: {
    networkId: '',
    address,
    displayAddress: address,
    normalizedAddress: address,
    baseAddress: address,
    isValid: true,
    allowEmptyAddress: false,
  },
})

/**
 * The given parts are spread last and win over the defaults, even when undefined: the watch-only
 * slot has a wallet, which would bring in indexedAccount, and drops it that way. Without a wallet,
 * as in slotOn(eth.id, {}), the name is empty and indexedAccount is undefined.
 */
const slotOn = (networkId: string, slot: Partial<ActiveAccountInfo>): ActiveAccountInfo => ({
  ready: true,
  accountName: slot.wallet ? indexedAccount.name : '',
  isOthersWallet: false,
  deriveType: 'default',
  deriveInfoItems: [],
  network: networkHelpers.getLocalNetworkInfo(networkId),
  indexedAccount: slot.wallet && indexedAccount,
  ...slot,
})

const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'

/** What the slots of a scene can look like. */
export const sampleSlots = {
  'one network': slotOn(eth.id, { wallet, account: accountAt(address) }),
  'not backed up': slotOn(eth.id, { wallet: { ...wallet, backuped: false }, account: accountAt(address) }),
  'all networks': slotOn(zodoradaz.id, { wallet, account: accountAt(ALL_NETWORK_ACCOUNT_MOCK_ADDRESS) }),
  'no address yet': slotOn(btc.id, { wallet }),
  'no wallet': slotOn(eth.id, {}),
  'watch-only': slotOn(eth.id, {
    wallet: { ...wallet, id: 'watching', type: 'watching' },
    account: { ...accountAt(address), id: `watching--60--${address}` },
    indexedAccount: undefined,
  }),
  'on a device': slotOn(eth.id, {
    wallet: { ...wallet, id: 'hw-1', type: 'hw' },
    account: { ...accountAt(address), id: `hw-1--${address}` },
  }),
}

/** One of its own, beside those that the app shares. */
export function createSampleStore({ sceneName }: { sceneName: EAccountSelectorSceneName }) {
  const store = new JotaiContextStore().createStore({
    storeName: EJotaiContextStoreNames.accountSelector,
    accountSelectorInfo: { sceneName, enabledNum: [] },
  })
  // Spreading the array turns its positions into keys, so the order in sampleSlots sets the slot
  // numbers: 0 is 'one network', 4 is 'no wallet' and 6 is 'on a device'.
  store.set(activeAccountsAtom(), { ...Object.values(sampleSlots) })
  return store
}
