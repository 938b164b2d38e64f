import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { appResetState } from '@shared/storage/appResetState'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createTestBackground } from '@background/testing/createTestBackground'
import { createLocalDb } from '@background/dbs/local/createLocalDb'

afterEach(() => {
  vi.restoreAllMocks()
  appResetState.endResetting()
})

it('lets one tab at a time have the wallets', async () => {
  const restart = vi.spyOn(platform.appRestart, 'restart')
  const objectDatabase = createMemoryObjectDatabase()
  const openTab = () => {
    const { simpleDb } = createTestBackground().backgroundApi
    return new BackgroundApi({ simpleDb, localDb: createLocalDb({ objectDatabase }) }).serviceApp
  }
  const first = openTab()
  expect(await first.getWalletDataStatus()).toBe('ready')
  const lost = first.whenWalletDataLost()
  const second = openTab()
  expect(await second.getWalletDataStatus()).toBe('inUse')

  await second.takeWalletDataOver()
  expect(await lost).toBe('takenOver')
  expect(await second.getWalletDataStatus()).toBe('ready')
  expect(restart).toHaveBeenCalledOnce()
})

it('tells when the wallets cannot be opened at all', async () => {
  const objectDatabase = {
    ...createMemoryObjectDatabase(),
    open: () => Promise.reject(new Error('The disk is broken')),
  }
  const { simpleDb } = createTestBackground().backgroundApi
  const { serviceApp } = new BackgroundApi({ simpleDb, localDb: createLocalDb({ objectDatabase }) })
  expect(await serviceApp.getWalletDataStatus()).toBe('failed')
})
