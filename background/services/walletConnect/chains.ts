import type { BackgroundApi } from '@background/api/BackgroundApi'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { IMPL_ALGO, IMPL_EVM } from '@shared/networks/chainImpls'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** The chain families that sites reach by a session, as CAIP-2 calls them. */
export enum EWalletConnectNamespaceType {
  evm = 'eip155',
  algo = 'algorand',
}

export type WalletConnectChainInfo = {
  /** As CAIP-2 has it, which isn't always the network's own. */
  chainId: string
  networkId: string
  wcNamespace: EWalletConnectNamespaceType
  networkName: string
  /** Namespace and chain id, as in "eip155:1". */
  wcChain: string
}

type Family = {
  impl: string
  /** Who answers its requests. */
  scope: IInjectedProviderNames
  methods: readonly string[]
  events: readonly string[]
  /** Networks that are called otherwise than by their own chain id. */
  caips: readonly { networkId: string; caipsChainId: string }[]
}

export const families: Record<EWalletConnectNamespaceType, Family> = {
  [EWalletConnectNamespaceType.evm]: {
    impl: IMPL_EVM,
    scope: IInjectedProviderNames.ethereum,
    methods: [
      'eth_accounts',
      'eth_requestAccounts',
      'eth_chainId',
      'eth_sendTransaction',
      'eth_sign',
      'personal_sign',
      'eth_signTypedData',
      'eth_signTypedData_v3',
      'eth_signTypedData_v4',
      'wallet_switchEthereumChain',
      'wallet_addEthereumChain',
      'wallet_watchAsset',
    ],
    events: ['accountsChanged', 'chainChanged'],
    caips: [],
  },
  [EWalletConnectNamespaceType.algo]: {
    impl: IMPL_ALGO,
    scope: IInjectedProviderNames.algo,
    methods: ['algo_signTxn'],
    events: ['accountsChanged'],
    caips: [{ networkId: presetNetworksMap.algo.id, caipsChainId: 'wGHE2Pwdvd7S12BL5FaOP20EGYesN73k' }],
  },
}

/** Also of a key such as "eip155:1". */
export function findFamily(
  namespace: string,
): (Family & { wcNamespace: EWalletConnectNamespaceType }) | undefined {
  const [name] = namespace.split(':')
  const wcNamespace = Object.values(EWalletConnectNamespaceType).find((value) => value === name)
  return wcNamespace && { wcNamespace, ...families[wcNamespace] }
}

/** Every chain that a session may have. */
export async function buildChainTable({ serviceNetwork }: BackgroundApi): Promise<WalletConnectChainInfo[]> {
  const chains = Object.values(EWalletConnectNamespaceType).map(async (wcNamespace) => {
    const { impl, caips } = families[wcNamespace]
    const { networks } = await serviceNetwork.getNetworksByImpls({ impls: [impl] })
    return networks.flatMap(({ id: networkId, chainId, name: networkName }) => {
      const names = caips
        .filter((caip) => caip.networkId === networkId)
        .map(({ caipsChainId }) => caipsChainId)
      return (names.length > 0 ? names : [chainId]).map((reference) => ({
        chainId: reference,
        networkId,
        wcNamespace,
        networkName,
        wcChain: `${wcNamespace}:${reference}`,
      }))
    })
  })
  return (await Promise.all(chains)).flat()
}
