import { useRef, useState } from 'react'
import { dismissKeyboardWithDelay } from '@components/index'
import { EPasswordVerifyStatus } from '@shared/enums/password'
import { getErrorText } from '@shared/errors/getErrorText'

type VerifyStatus = { value: EPasswordVerifyStatus; message?: string }

export type Verification = {
  /** Gives the right password, or rejects. */
  check: () => Promise<string>
  /** What the user reads when it was rejected. */
  explain: (error: unknown) => Promise<string>
}

/** Lets one check of the user run at a time, and none after the right one. */
export function useVerification({ onVerifyRes }: { onVerifyRes: (password: string) => unknown }) {
  const [status, setStatus] = useState<VerifyStatus>({ value: EPasswordVerifyStatus.DEFAULT })
  const isOccupied = useRef(false)

  const fail = (message: string) => {
    isOccupied.current = false
    setStatus({ value: EPasswordVerifyStatus.ERROR, message })
  }

  /** Answers whether that was the user. */
  const verify = async ({ check, explain }: Verification): Promise<boolean> => {
    if (isOccupied.current) return false
    isOccupied.current = true
    setStatus({ value: EPasswordVerifyStatus.VERIFYING })
    let password: string
    try {
      password = await check()
    } catch (error) {
      fail(await explain(error).catch(getErrorText))
      return false
    }
    setStatus({ value: EPasswordVerifyStatus.VERIFIED })
    try {
      await dismissKeyboardWithDelay(0)
      await onVerifyRes(password)
      return true
    } catch (error) {
      fail(getErrorText(error))
      return false
    }
  }
  return { status, verify }
}
