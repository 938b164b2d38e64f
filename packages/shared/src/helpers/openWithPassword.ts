import { PasswordRegex } from '../constants/password'
import { EKelvraErrorClassNames } from '../errors/EKelvraErrorClassNames'
import { errorHelpers } from '../errors/errorHelpers'

/** They come along with what is pasted, and nobody sees or types them. The two joiners are typed, in letters and emoji. */
const invisibleMarks = /(?![\u200C\u200D])[\p{Cc}\p{Cf}]/gu

/** What is made anew is sealed under this form: nobody who types a pasted password by hand knows its marks and blanks. */
export const simplifyPassword = (typed: string): string =>
  typed
    .normalize('NFC')
    .replaceAll(invisibleMarks, '')
    .replaceAll(/\p{Zs}/gu, ' ')

/** As each version of the app has taken the same typed text. */
function listForms(typed: string) {
  const composed = typed.normalize('NFC')
  const whole = new Set([typed, simplifyPassword(typed), composed.replaceAll(invisibleMarks, ''), composed])
  // Only the ASCII characters were kept, unseen.
  const shortened = [composed, typed.normalize('NFD')].map((text) => text.replaceAll(PasswordRegex, ''))
  return { whole, all: new Set([...whole, ...shortened.filter(Boolean)]) }
}

/**
 * Opens what any version of the app has made with the password. Nothing new may be made under a shortened one: two
 * passwords in another alphabet would often be the same.
 */
export async function openWithPassword<Result>({
  password,
  open,
}: {
  /** As typed. */
  password: string
  /** Rejects when it is the wrong one. */
  open: (password: string) => Promise<Result>
}): Promise<{ result: Result; isShortened: boolean }> {
  const { whole, all } = listForms(password)
  let failure: unknown
  for (const text of all) {
    try {
      return { result: await open(text), isShortened: !whole.has(text) }
    } catch (error) {
      const { IncorrectPassword, IncorrectMasterPassword } = EKelvraErrorClassNames
      const className = [IncorrectPassword, IncorrectMasterPassword]
      if (!errorHelpers.isErrorByClassName({ error, className })) throw error
      failure = error
    }
  }
  throw failure
}
