import { KelvraLocalError } from '@shared/errors'

const codeLength = 6

export const isRepeatedDigits = (text: string): boolean => [...text].every((digit) => digit === text[0])

/**
 * Shown where the wallets are to arrive and typed where they come from, so that they go to the device that the user
 * looks at.
 */
export function buildVerifyCode({
  userId,
  randomNumber,
}: {
  userId?: string
  randomNumber?: string
}): string {
  const userPart = userId?.split('--').at(-1)
  if (!userPart) throw new KelvraLocalError('User part is required')
  if (userPart.length !== codeLength) throw new KelvraLocalError('User part is incorrect')
  if (!randomNumber) throw new KelvraLocalError('Random number is required')
  if (randomNumber.length !== codeLength) throw new KelvraLocalError('Random number is incorrect')
  const code = [...userPart]
    .map((digit, index) => (Number(digit) + Number(randomNumber[index])) % 10)
    .join('')
  if (isRepeatedDigits(code)) {
    throw new KelvraLocalError('Verification code contains repeated digits, retry required')
  }
  return code
}
