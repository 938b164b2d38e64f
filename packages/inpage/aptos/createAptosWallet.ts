/*
 * Builds the wallet object that Aptos sites discover, without loading the Aptos library to do so.
 * Each feature waits for `open`, which loads the library on first use and makes the real methods
 * from `ask` and `onEvent`, then hands the call on to the method of the same name. The promise of
 * those methods is the one piece of state, shared by all features.
 */
import type { AptosFeatures, AptosWallet } from '@aptos-labs/wallet-standard'
import type { AptosEvent } from '@bridge/aptosMessages'
import type { Ask } from '../connectWallet'
import type { AptosLibrary } from './aptosLibrary'
import { walletIcon } from '../walletIcon'

/** The wallet as Aptos's libraries want it. Those speak in classes, which come with the first call. */
export function createAptosWallet({
  load,
  ...scope
}: {
  ask: Ask
  onEvent: (listener: (event: AptosEvent) => void) => void
  load: () => Promise<AptosLibrary>
}): AptosWallet {
  let methods: Promise<ReturnType<AptosLibrary['createAptosMethods']>> | undefined
  // The promise is kept, not its result, so two calls made before the library has arrived still
  // share one load and one set of methods.
  const open = () => (methods ??= load().then(({ createAptosMethods }) => createAptosMethods(scope)))

  const features: AptosFeatures = {
    'aptos:account': { version: '1.0.0', account: async () => (await open()).account() },
    'aptos:connect': { version: '1.0.0', connect: async (isSilent) => (await open()).connect(isSilent) },
    'aptos:disconnect': { version: '1.0.0', disconnect: async () => (await open()).disconnect() },
    'aptos:network': { version: '1.0.0', network: async () => (await open()).network() },
    'aptos:onAccountChange': {
      version: '1.0.0',
      onAccountChange: async (listener) => (await open()).onAccountChange(listener),
    },
    'aptos:onNetworkChange': {
      version: '1.0.0',
      onNetworkChange: async (listener) => (await open()).onNetworkChange(listener),
    },
    'aptos:signMessage': {
      version: '1.0.0',
      signMessage: async (input) => (await open()).signMessage(input),
    },
    'aptos:signIn': { version: '1.0.0', signIn: async (input) => (await open()).signIn(input) },
    'aptos:signTransaction': {
      version: '1.0.0',
      // Passes on however many arguments came, since the standard has had more than one form of
      // this call.
      signTransaction: async (...parameters) => (await open()).signTransaction(...parameters),
    },
    'aptos:signAndSubmitTransaction': {
      version: '1.1.0',
      signAndSubmitTransaction: async (input) => (await open()).signAndSubmitTransaction(input),
    },
  }
  return {
    version: '1.0.0',
    name: 'Kelvra',
    icon: walletIcon,
    url: 'https://kelvra.example',
    chains: ['aptos:mainnet'],
    accounts: [],
    features,
  }
}
