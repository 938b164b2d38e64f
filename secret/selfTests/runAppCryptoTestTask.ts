import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** The marks of the results. */
export const AppCryptoTestEmoji = { passed: '✅', failed: '❌', notOnThisPlatform: '➖' }

export type AppCryptoTestParams = {
  name: string
  /** Bytes are compared as hex. */
  expect: string
  fn: () => Uint8Array | string | Promise<Uint8Array | string>
}

export type AppCryptoTestResult = {
  name: string
  result: string
  expect: string
  actual?: string
  error?: string
}

/** Compares what a function gives with the known answer. That it throws is a result too. */
export async function runAppCryptoTestTask({
  name,
  expect,
  fn,
}: AppCryptoTestParams): Promise<AppCryptoTestResult> {
  const { passed, failed, notOnThisPlatform } = AppCryptoTestEmoji
  try {
    const output = await fn()
    const actual = typeof output === 'string' ? output : bytesHelpers.bytesToHex(output)
    return { name, result: actual === expect ? passed : failed, expect, actual }
  } catch (error) {
    const result = error instanceof NotImplemented ? notOnThisPlatform : failed
    return { name, result, expect, error: error instanceof Error ? error.message : String(error) }
  }
}
