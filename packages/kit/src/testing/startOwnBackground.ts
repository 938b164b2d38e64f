import { onTestFinished, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createBackgroundApiProxy } from '@background/api/createBackgroundApiProxy'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { createTestBackground } from '@background/testing/createTestBackground'

/** What a test stores behind the screens' functions would stay for the next test file of the same process. */
export function startOwnBackground(): BackgroundApi {
  const { backgroundApi } = createTestBackground()
  const own = createBackgroundApiProxy({ backgroundApi })
  const spy = vi.spyOn(backgroundApiProxy, 'callBackground')
  spy.mockImplementation((key, ...args) => own.callBackground(key, ...args))
  onTestFinished(() => spy.mockRestore())
  return backgroundApi
}
