import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { SecretHandle } from '@shared/routes'

const { appStatus } = backgroundApiProxy.simpleDb

/** The answers for the phrases that were shown since the start: each may be looked at again, also after its wallet was made. */
const answers = new Map<SecretHandle, boolean>()

/**
 * A phrase without a wallet is stored nowhere, so a reload ends it. Whoever had written it down has to hear that its words
 * open nothing.
 */
export function useEarlierWords(newPhrase: SecretHandle | undefined) {
  const { result: hasEarlierWords = false } = usePromiseResult(async () => {
    if (!newPhrase) return false
    return answers.get(newPhrase) ?? (await appStatus.getRawData())?.hasUnusedWords
  }, [newPhrase])
  const noteShown = () => {
    if (!newPhrase || answers.has(newPhrase)) return
    answers.set(newPhrase, hasEarlierWords)
    void appStatus.setHasUnusedWords(true)
  }
  return { hasEarlierWords, noteShown }
}
