import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encryptRevealableSeed } from '@secret/index'

/** Only developers pay for it. */
export const loadCrypto = () => import('@secret/phrasesAndKeys')

// Everybody can know them: they are never stored.
const password = 'selftest123'
const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
const passphrase = 'mountain everything'
const fingerprint = '3a99522c'

/** From a phrase to the fingerprint of its root key, through the credential that would be stored. */
export async function testSecretFunctions2({ backgroundApi }: { backgroundApi: BackgroundApi }) {
  const { generateRootFingerprintHexAsync, mnemonicToRevealableSeed, runAppCryptoTestTask } =
    await loadCrypto()
  const encodedPassword = await backgroundApi.servicePassword.encodeSensitiveText({ text: password })
  const hdCredential = await encryptRevealableSeed({
    rs: mnemonicToRevealableSeed(phrase, passphrase),
    password: encodedPassword,
  })
  const task = await runAppCryptoTestTask({
    name: 'generateRootFingerprintHexAsync(useRnJsCrypto)😃',
    expect: fingerprint,
    fn: () =>
      generateRootFingerprintHexAsync({ curveName: 'secp256k1', hdCredential, password: encodedPassword }),
  })
  return [task]
}
