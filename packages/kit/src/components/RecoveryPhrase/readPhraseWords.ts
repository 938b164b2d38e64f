import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { pageSecrets, type SecretHandle } from '@shared/routes'

/** In plain text, so they should not be kept for longer than they are shown. */
export async function readPhraseWords(handle: SecretHandle | undefined): Promise<string[]> {
  const encodedText = handle && pageSecrets.read(handle)
  if (!encodedText) return []
  const phrase = await backgroundApiProxy.servicePassword.decodeSensitiveText({ encodedText })
  return phrase.split(' ')
}
