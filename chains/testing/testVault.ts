/*
 * Provides a small EVM-like chain on which the shared base classes can be tested without a real
 * chain's rules. A background answers a few harmless questions with fixed values and rejects the
 * others, so a test has to state what it relies on. createTestVault joins the two: it makes the
 * background know one account, builds the vault on it and adds the keyring. Other test helpers
 * reuse the account and the background for vaults of real chains.
 */
import { getAddress, isAddress } from 'ethers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DBAccount } from '@shared/types/dbAccount'
import { scope } from '../evm/core/scope'
import { settings as evm } from '../evm/settings'
import { KeyringExternalBase } from '../base/keyrings/KeyringExternalBase'
import { KeyringHardwareBase } from '../base/keyrings/KeyringHardwareBase'
import { KeyringHdBase } from '../base/keyrings/KeyringHdBase'
import { KeyringImportedBase } from '../base/keyrings/KeyringImportedBase'
import { KeyringQrBase } from '../base/keyrings/KeyringQrBase'
import { KeyringWatchingBase } from '../base/keyrings/KeyringWatchingBase'
import type { BuildAccountAddressDetailParams, VaultBackground, VaultOptions } from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { VaultWithoutPayments } from '../base/VaultWithoutPayments'

// A chain for tests of the bases: it adds no more than addresses and EVM keys.

export const networkId = presetNetworksMap.eth.id

export class HdKeyring extends KeyringHdBase {
  override readonly coreApi = scope.hd
}
export class ImportedKeyring extends KeyringImportedBase {
  override readonly coreApi = scope.imported
}
/**
 * It names the chain for the device and has no key code of its own, since the key stays on the
 * device.
 */
export class HardwareKeyring extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'evm'
}
/**
 * One template with the change level fixed at 0, so index 5 belongs to the child path 0/5.
 */
export class QrKeyring extends KeyringQrBase {
  override async getChildPathTemplates() {
    return { childPathTemplates: ['0/{index}'] }
  }
}
export class WatchingKeyring extends KeyringWatchingBase {}
export class ExternalKeyring extends KeyringExternalBase {}

export class TestVault extends VaultWithoutPayments {
  /**
   * Every kind of account has its own class here, even watching and external, so that a test can
   * tell which base it has reached.
   */
  override readonly keyringMap: KeyringMap = {
    hd: HdKeyring,
    hw: HardwareKeyring,
    qr: QrKeyring,
    imported: ImportedKeyring,
    watching: WatchingKeyring,
    external: ExternalKeyring,
  }

  /**
   * An address in mixed case has to carry the right checksum. A valid one is normalized to lower
   * case, for comparing, and displayed with its checksum. An invalid one gives empty strings
   * instead of an error, so callers have to look at isValid.
   */
  override async validateAddress(address: string) {
    const isValid = isAddress(address)
    return {
      isValid,
      normalizedAddress: isValid ? address.toLowerCase() : '',
      displayAddress: isValid ? getAddress(address) : '',
    }
  }

  override async buildAccountAddressDetail({
    networkId: ofNetwork,
    account,
    externalAccountAddress = '',
  }: BuildAccountAddressDetailParams) {
    // An account may hold an empty string as its address, which ?? would keep; with || the
    // external address takes its place. With neither, the empty text goes on to the check below
    // and comes out as invalid.
    const address = account.address || externalAccountAddress
    const { isValid, normalizedAddress, displayAddress } = await this.validateAddress(address)
    // The address proper is the checksummed form, while the base address is the lower-case one. A
    // test that compares them has to allow for the difference in case.
    return {
      networkId: ofNetwork,
      address: displayAddress,
      displayAddress,
      normalizedAddress,
      baseAddress: normalizedAddress,
      isValid,
      allowEmptyAddress: false,
    }
  }
}

/**
 * It fails when it is called, not when the background is built, so a test pays no price for
 * services it never reaches. The failure is a rejected promise: code that catches errors of a
 * service can hide it.
 */
const unexpected = async (): Promise<never> => {
  throw new Error('The test expects nobody to ask for this')
}

/** A background that knows a network, and whatever else a test gives it. */
export const createVaultBackground = (services: Partial<VaultBackground> = {}): VaultBackground => ({
  callServer: unexpected,
  localDb: { getCredential: unexpected, getWallet: unexpected },
  simpleDb: {
    localTokens: { getTokens: unexpected, getNetworkTokens: unexpected },
    customTokens: { getAddedContracts: unexpected },
    localHistory: { getAccount: unexpected },
    chainResource: { getTronClaimResourceInfo: unexpected, updateTronClaimResourceInfo: unexpected },
    lightning: { getCredential: unexpected, updateCredential: unexpected },
    btcFreshAddress: {
      getBTCFreshAddresses: unexpected,
      getBTCFreshAddressMap: unexpected,
      markDerived: unexpected,
    },
  },
  serviceAccount: {
    getDBAccount: unexpected,
    getDBAccountSafe: unexpected,
    getAccountAddressForApi: unexpected,
    getAccountXpub: unexpected,
  },
  serviceAccountProfile: {
    sendProxyRequest: unexpected,
    sendProxyRequestWithTrxRes: unexpected,
    fetchAccountDetails: unexpected,
  },
  serviceNetwork: {
    // This answers with Ethereum whatever id is asked for. A test on another network has to bring
    // its own serviceNetwork, as createDeviceVault does.
    getNetwork: async () => presetNetworksMap.eth,
    isCustomNetwork: async () => false,
    // The template isn't looked at: every path counts as the default type.
    getDeriveTypeByTemplate: async () => ({
      deriveType: 'default',
      deriveInfo: evm.accountDeriveInfo.default,
    }),
  },
  serviceCustomRpc: {
    getCustomRpcForNetwork: unexpected,
    ensurePresetCustomNetworkNativeToken: unexpected,
  },
  serviceGas: { estimateFee: unexpected },
  serviceSend: {
    broadcastTransaction: unexpected,
    signTransaction: unexpected,
    batchSignAndSendTransaction: unexpected,
    getRawTransactions: unexpected,
  },
  serviceToken: { getToken: unexpected },
  serviceNFT: { getNFT: unexpected },
  serviceHistory: { getLocalHistoryMinPendingNonce: unexpected, getReplaceInfoForBtc: unexpected },
  serviceJournal: { look: unexpected },
  serviceSetting: {
    getEnableBTCFreshAddress: unexpected,
    getSpendDustUTXO: unexpected,
    getInscriptionProtection: unexpected,
    checkIsSolanaPriorityFeeDisabled: async () => false,
    checkInscriptionProtectionEnabled: unexpected,
  },
  serviceValidator: { serverValidateAddress: unexpected },
  servicePassword: { decryptByInstanceId: unexpected, promptPasswordVerifyByWallet: unexpected },
  serviceHardware: { getSDKInstance: unexpected },
  serviceHardwareUI: { withHardwareProcessing: (run) => run() },
  serviceQrWallet: { getAirGapSdk: unexpected, exchangeAirGapUR: unexpected },
  serviceDappSide: { signMessage: unexpected, sendTransaction: unexpected },
  ...services,
})

/**
 * The path, coin type and address are those of an Ethereum account. The address is in lower case,
 * so its display form differs from what is stored. Fields given by a test replace these singly,
 * and nothing checks that they still fit together.
 */
export const createAccount = (fields: Partial<DBAccount> = {}): DBAccount => ({
  id: 'hd-1--account',
  name: 'Account',
  path: "m/44'/60'/0'/0/0",
  coinType: '60',
  impl: 'evm',
  pub: '',
  address: '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266',
  addresses: {},
  ...fields,
})

/** A vault of an account that the background knows. */
export function createTestVault({
  account = createAccount(),
  services = {},
  ...options
}: Partial<VaultOptions> & { account?: DBAccount; services?: Partial<VaultBackground> } = {}): TestVault {
  const known = createVaultBackground()
  // createVaultBackground replaces a service as a whole, so the other methods are copied along;
  // without them they would be undefined instead of failing with a clear message.
  const serviceAccount = { ...known.serviceAccount, getDBAccount: async () => account }
  // The test's services come last: a serviceAccount among them replaces this one entirely, and
  // then has to know the account itself.
  const backgroundApi = createVaultBackground({ serviceAccount, ...services })
  // The options may override the network, the account id and even the background just built.
  const vault = new TestVault({ backgroundApi, networkId, accountId: account.id, ...options })
  vault.addKeyring()
  return vault
}
