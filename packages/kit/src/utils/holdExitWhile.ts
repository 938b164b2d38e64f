import { platform } from '@platform/index'

/** A payment that isn't signed yet ends with the app, and nobody would hear of it: the system asks before it closes. */
export async function holdExitWhile<Result>(send: () => Promise<Result>): Promise<Result> {
  const letGo = platform.appExit.hold()
  try {
    return await send()
  } finally {
    letGo()
  }
}
