/** The names under which Bitcoin dapps know a network. */
export enum EBtcDappNetworkTypeEnum {
  /**
   * Zero is falsy, so test a looked-up value against undefined, not for truth.
   */
  MAINNET = 0,
  TESTNET = 1,
  SIGNET = 2,
}

/**
 * Each value equals its member's name, so a string that has been checked to be one of them can
 * index BtcDappUniSetChainTypes directly.
 */
export enum EBtcDappUniSetChainTypeEnum {
  BITCOIN_MAINNET = 'BITCOIN_MAINNET',
  BITCOIN_TESTNET = 'BITCOIN_TESTNET',
  BITCOIN_SIGNET = 'BITCOIN_SIGNET',
}

export type BtcDappNetworkName = 'livenet' | 'testnet' | 'signet'

type BtcDappNetworkType = {
  value: EBtcDappNetworkTypeEnum
  label: string
  name: BtcDappNetworkName
  /**
   * Only the main network lists a number and a second name; 1 and 2 are found through `value`.
   */
  validNames: (string | number)[]
}

export const BtcDappNetworkTypes: BtcDappNetworkType[] = [
  {
    value: EBtcDappNetworkTypeEnum.MAINNET,
    label: 'LIVENET',
    name: 'livenet',
    validNames: [0, 'livenet', 'mainnet'],
  },
  { value: EBtcDappNetworkTypeEnum.TESTNET, label: 'TESTNET', name: 'testnet', validNames: ['testnet'] },
  { value: EBtcDappNetworkTypeEnum.SIGNET, label: 'SIGNET', name: 'signet', validNames: ['signet'] },
]

export type BtcDappUniSetChainType = {
  name: string
  enum: EBtcDappUniSetChainTypeEnum
  /**
   * Not unique: two chain types carry 'testnet', so this can't be turned back into one chain type.
   */
  network: BtcDappNetworkName
}

/**
 * The Record type makes a new enum member fail to compile until it has an entry here.
 */
export const BtcDappUniSetChainTypes: Record<EBtcDappUniSetChainTypeEnum, BtcDappUniSetChainType> = {
  [EBtcDappUniSetChainTypeEnum.BITCOIN_MAINNET]: {
    name: 'Bitcoin Mainnet',
    enum: EBtcDappUniSetChainTypeEnum.BITCOIN_MAINNET,
    network: 'livenet',
  },
  [EBtcDappUniSetChainTypeEnum.BITCOIN_TESTNET]: {
    name: 'Bitcoin Testnet',
    enum: EBtcDappUniSetChainTypeEnum.BITCOIN_TESTNET,
    network: 'testnet',
  },
  // Dapps expect Signet to report the test network here.
  [EBtcDappUniSetChainTypeEnum.BITCOIN_SIGNET]: {
    name: 'Bitcoin Signet',
    enum: EBtcDappUniSetChainTypeEnum.BITCOIN_SIGNET,
    network: 'testnet',
  },
}
