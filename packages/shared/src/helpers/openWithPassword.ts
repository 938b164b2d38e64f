import { PasswordRegex } from '../constants/password'
import { EKelvraErrorClassNames } from '../errors/EKelvraErrorClassNames'
import { errorHelpers } from '../errors/errorHelpers'

/**
 * Older apps kept only the ASCII characters of a password, unseen: what was made there opens with those, which are tried
 * second. Nothing new may be made under them: two passwords in another alphabet would often be the same.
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
  try {
    return { result: await open(password), isShortened: false }
  } catch (error) {
    const { IncorrectPassword, IncorrectMasterPassword } = EKelvraErrorClassNames
    const className = [IncorrectPassword, IncorrectMasterPassword]
    const shortened = password.replace(PasswordRegex, '')
    const isShorter = shortened !== '' && shortened !== password
    if (!isShorter || !errorHelpers.isErrorByClassName({ error, className })) throw error
    return { result: await open(shortened), isShortened: true }
  }
}
