import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

type SessionOptions = Parameters<typeof backgroundApiProxy.servicePassword.openPasswordSecuritySession>[0]

/** Within one flow the user enters a protected password once, not at each step. */
export async function withPromptPasswordVerify<Result>({
  run,
  options,
}: {
  run: () => Promise<Result>
  options?: SessionOptions
}): Promise<Result> {
  const { servicePassword } = backgroundApiProxy
  await servicePassword.openPasswordSecuritySession(options)
  try {
    return await run()
  } finally {
    await servicePassword.closePasswordSecuritySession()
  }
}
