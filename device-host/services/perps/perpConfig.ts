import type { PerpServerConfig } from '@shared/types/perpsConfig'
import type { ServedChain } from '../../chains/gatherChains'
import { nameSimulated } from '../nameSimulated'
import type { CallContext } from '../Service'
import { describeTokens } from '../swap/describeTokens'

/** The only code that the exchange knows. */
export const referralCode = 'KLVR'

/** Nobody's: what it is paid is gone. */
export const builder = '0x000000000000000000000000000000000b01de40'

const day = 86_400_000

/** What the wallet's server says of an exchange that stands on this chain. */
export async function describePerpConfig(
  served: ServedChain,
  { chains, locale }: Pick<CallContext, 'chains' | 'locale'>,
): Promise<PerpServerConfig> {
  const { id: networkId, name, logoURI } = served.network
  const { perpsVault, openExchange } = await served.open()
  // Until it stands there is no test dollar, and the app asks only once.
  await openExchange?.()
  const contracts = perpsVault ? [perpsVault.dollar, ...Object.values(perpsVault.tokens)] : []
  return {
    referrerConfig: {
      referrerAddress: builder,
      referrerRate: 40,
      agentTTL: 30 * day,
      referralCode,
      configVersion: 1,
    },
    commonConfig: {},
    bannerConfig: { title: nameSimulated('exchange', locale) },
    depositTokenConfig: [
      {
        network: { networkId, name, logoURI },
        tokens: await describeTokens({ served, chains, contracts }),
      },
    ],
  }
}
