import { mnemonicToSeedAsync } from '@secret/phrasesAndKeys'
import type { DeviceState } from '../firmware/DeviceState'
import { models } from '../firmware/models'
import { publishedPhrases } from '../firmware/publishedPhrases'
import type { createAirGapSigner } from './createAirGapSigner'

type AirGapSigner = ReturnType<typeof createAirGapSigner>

/** Of the phrase alone, or of one of its hidden wallets. What signs is loaded with the first of them. */
export async function openSigner({
  state: { model, deviceId, label },
  phrase,
  passphrase,
}: {
  state: DeviceState
  phrase: keyof typeof publishedPhrases
  passphrase: string
}): Promise<AirGapSigner> {
  const [seed, signer] = await Promise.all([
    mnemonicToSeedAsync({ mnemonic: publishedPhrases[phrase], passphrase, useWebembedApi: false }),
    import('./createAirGapSigner'),
  ])
  return signer.createAirGapSigner({
    seed,
    deviceId,
    isHiddenWallet: passphrase !== '',
    name: label || models[model].name,
    deviceType: model,
  })
}
