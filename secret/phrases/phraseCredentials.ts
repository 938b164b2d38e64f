/*
 * Makes four functions out of two templates: one turns a phrase into a revealable seed and
 * encrypts it, the other decrypts a credential and turns its entropy text back into words. The two
 * functions of a kind belong together, because each kind writes that text in its own layout.
 */
import type { RevealableSeed } from '@shared/types/revealableSeed'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { EncryptedCredential } from '../credentials/credentialText'
import { decryptRevealableSeed, encryptRevealableSeed } from '../credentials/hdCredential'
import { mnemonicToRevealableSeed, revealEntropyToMnemonic } from './revealableSeed'
import { tonMnemonicToRevealableSeed, tonRevealEntropyToMnemonic } from './tonRevealableSeed'

// A phrase of either kind and the credential that a wallet stores of it.

const hide = (toSeed: (mnemonic: string) => RevealableSeed) => async (mnemonic: string, password: string) =>
  encryptRevealableSeed({ rs: toSeed(mnemonic), password })

/**
 * The converter is fixed first, the credential and password come with each call. If decrypting or
 * converting throws, the error reaches the caller and the matching Done mark is left out.
 */
const reveal =
  (toMnemonic: (entropyWithLangPrefixed: string) => string) =>
  async (credential: EncryptedCredential, password: string): Promise<string> => {
    const perf = defaultLogger.account.secretPerf
    perf.decryptHdCredential()
    const { entropyWithLangPrefixed } = await decryptRevealableSeed({ rs: credential, password })
    perf.decryptHdCredentialDone()
    perf.revealEntropyToMnemonic()
    const mnemonic = toMnemonic(entropyWithLangPrefixed)
    perf.revealEntropyToMnemonicDone()
    return mnemonic
  }

export const revealableSeedFromMnemonic = hide(mnemonicToRevealableSeed)
export const mnemonicFromEntropy = reveal(revealEntropyToMnemonic)

export const revealableSeedFromTonMnemonic = hide(tonMnemonicToRevealableSeed)
export const tonMnemonicFromEntropy = reveal(tonRevealEntropyToMnemonic)
