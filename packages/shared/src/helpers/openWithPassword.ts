import { PasswordRegex } from '../constants/password'
import { EKelvraErrorClassNames } from '../errors/EKelvraErrorClassNames'
import { errorHelpers } from '../errors/errorHelpers'

/** French word processors put a no-break space there, a narrow one or not. */
const blankAtMark = / (?=[?!:;»%])|(?<=«) /g

/**
 * All blanks of a password count as the usual one. What was made before may have the others, which came along with a
 * pasted password.
 */
const listSpellings = (password: string): string[] => [
  password,
  password.replaceAll(blankAtMark, '\u00A0'),
  password.replaceAll(blankAtMark, '\u202F'),
  password.replaceAll(' ', '\u00A0'),
]

/**
 * Older apps kept only the ASCII characters of a password, unseen: what was made there opens with those, which are tried
 * last. Nothing new may be made under them: two passwords in another alphabet would often be the same.
 */
export async function openWithPassword<Result>({
  password,
  open,
}: {
  /** As the field gives it. */
  password: string
  /** Rejects when it is the wrong one. */
  open: (password: string) => Promise<Result>
}): Promise<{ result: Result; isShortened: boolean }> {
  const spellings = new Set(listSpellings(password))
  const shortened = [...spellings].map((spelling) => spelling.replace(PasswordRegex, '')).filter(Boolean)
  let failure: unknown
  for (const text of new Set([...spellings, ...shortened])) {
    try {
      return { result: await open(text), isShortened: !spellings.has(text) }
    } catch (error) {
      const { IncorrectPassword, IncorrectMasterPassword } = EKelvraErrorClassNames
      const className = [IncorrectPassword, IncorrectMasterPassword]
      if (!errorHelpers.isErrorByClassName({ error, className })) throw error
      failure = error
    }
  }
  throw failure
}
