import { DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import { IncorrectPassword } from '@shared/errors'
import type { DBContext } from '@shared/types/dbContext'
import { decryptVerifyString } from '@secret/index'

/** False only for a wrong password: other failures get through, as wrong ones are counted and end in a reset. */
export async function checkPassword({
  password,
  context,
}: {
  password: string
  context: Pick<DBContext, 'verifyString'> | undefined
}): Promise<boolean> {
  if (!context || !isPasswordMarker(context.verifyString)) return false
  try {
    const { verifyString } = context
    return (await decryptVerifyString({ password, verifyString })) === DEFAULT_VERIFY_STRING
  } catch (error) {
    if (error instanceof IncorrectPassword) return false
    throw error
  }
}

/** While no password is set, the marker is the plain constant. */
export const isPasswordMarker = (verifyString: string): boolean => verifyString !== DEFAULT_VERIFY_STRING
