/*
 * Sets up a vault of the Bitcoin family for tests, with real key derivation and signing code but
 * stubbed stores and services. `createBtcVault` returns a mutable `world` and a `prepare`
 * function: a test fills the first with coins and raw transactions, and calls the second to derive
 * the account and get a vault for it. The stubs read `world` and the account when they are called,
 * so changes made after the setup still take effect.
 */
import { revealableSeedFromMnemonic } from '@secret/phrasesAndKeys'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'
import type { ServerUtxo } from '@shared/types/serverAccount'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { PreparedAccount, VaultBackground, VaultOptions } from '../../base/types'
import { vaultSettingsByImpl } from '../../registry'
import { createVaultBackground } from '../../testing/testVault'
import { Vault as BchVault } from '../../bch/Vault'
import { Vault as DogeVault } from '../../doge/Vault'
import { Vault as LtcVault } from '../../ltc/Vault'
import { Vault as NeuraiVault } from '../../neurai/Vault'
import { Vault as TbtcVault } from '../../tbtc/Vault'
import { Vault as BtcVault } from '../Vault'

const vaults: Partial<Record<string, new (options: VaultOptions) => BtcVault>> = {
  btc: BtcVault,
  tbtc: TbtcVault,
  ltc: LtcVault,
  doge: DogeVault,
  bch: BchVault,
  neurai: NeuraiVault,
}

export const password = 'correct horse'
const mnemonic = `${'abandon '.repeat(11)}about`
/**
 * Left as a promise, so the one encryption is shared by all vaults and awaited where the
 * credential is read.
 */
const hdCredential = revealableSeedFromMnemonic(mnemonic, password)

const estimate: ServerFeeEstimate = {
  nativeSymbol: '',
  nativeDecimals: 8,
  nativeTokenPrice: { price: 0, price24h: 0 },
  feeSymbol: '',
  feeDecimals: 8,
  baseFee: '0',
  isEIP1559: false,
  feeUTXO: ['3', '2', '1'].map((feeRate) => ({ feeRate })),
}

/** What a test's server and stores know of the account. */
type BtcTestWorld = {
  utxos: ServerUtxo[]
  frozenUtxos: ServerUtxo[]
  /** By id. */
  rawTxs: Record<string, string>
  /**
   * Leaving this undefined also turns the fresh address setting off, since the stub derives the
   * setting from it.
   */
  freshAddresses?: BtcFreshAddressRecord
}

/** The first account of one kind, in a wallet of the phrase that everybody tests with. */
export async function createBtcVault({
  impl,
  deriveType = 'default',
  walletId = 'hd-1',
  services = {},
}: {
  impl: string
  deriveType?: string
  walletId?: string
  /**
   * Replaces whole services: an entry given here drops the stubs below for that service, so it
   * must bring each method the test needs.
   */
  services?: Partial<VaultBackground>
}) {
  const network = checkIsDefined(getPresetNetworks().find((preset) => preset.impl === impl))
  const deriveInfo = checkIsDefined(vaultSettingsByImpl.get(impl)?.accountDeriveInfo[deriveType])
  const Vault = checkIsDefined(vaults[impl])
  const world: BtcTestWorld = { utxos: [], frozenUtxos: [], rawTxs: {} }
  // Filled in by `prepare`. Until then `getDBAccount` throws, because the stub checks that an
  // account is there.
  let account: PreparedAccount | undefined

  // Supplies the default methods. Each service object below is replaced as a whole, so the
  // defaults must be spread into it to survive.
  const known = createVaultBackground()
  const backgroundApi = createVaultBackground({
    localDb: {
      ...known.localDb,
      getCredential: async (id) => ({ id, credential: await hdCredential }),
    },
    simpleDb: {
      ...known.simpleDb,
      localHistory: { getAccount: async () => ({ pendingTxs: [], confirmedTxs: [], payments: {} }) },
      btcFreshAddress: {
        ...known.simpleDb.btcFreshAddress,
        getBTCFreshAddresses: async () => world.freshAddresses,
      },
    },
    serviceAccount: { ...known.serviceAccount, getDBAccount: async () => checkIsDefined(account) },
    serviceAccountProfile: {
      ...known.serviceAccountProfile,
      fetchAccountDetails: async () => ({
        address: '',
        utxoList: world.utxos,
        frozenUtxoList: world.frozenUtxos,
      }),
    },
    serviceNetwork: { ...known.serviceNetwork, getNetwork: async () => network },
    serviceSend: { ...known.serviceSend, getRawTransactions: async () => world.rawTxs },
    serviceSetting: {
      getEnableBTCFreshAddress: async () => world.freshAddresses !== undefined,
      getSpendDustUTXO: async () => false,
      getInscriptionProtection: async () => true,
      checkIsSolanaPriorityFeeDisabled: async () => false,
      // Protection counts as enabled only while the world has frozen coins.
      checkInscriptionProtectionEnabled: async () => world.frozenUtxos.length > 0,
    },
    serviceToken: { getToken: async () => null },
    ...services,
  })
  const options = { networkId: network.id, backgroundApi }
  // Preparing accounts comes before any account exists, so this vault has a wallet but an empty
  // account id.
  const walletVault = new Vault({ ...options, accountId: '', walletId })
  walletVault.addKeyring()
  // Fields in `params` win over the defaults, so a test can pass other indexes or what another
  // kind of keyring needs.
  const prepare = async (params: object = {}) => {
    const [prepared] = await walletVault.keyring.prepareAccounts({
      password,
      indexes: [0],
      deriveInfo,
      ...params,
    })
    // Has to be set before the new vault is used, as its account lookups end in this variable. A
    // second call to `prepare` changes the account for earlier vaults too.
    account = checkIsDefined(prepared)
    const vault = new Vault({ ...options, accountId: account.id })
    vault.addKeyring()
    // Fees are fixed at the rates 3, 2 and 1, so amounts in tests can be worked out beforehand.
    vault.estimateFee = async () => ({ data: { data: estimate } })
    return { vault, account }
  }
  return { network, deriveInfo, world, walletVault, prepare }
}
