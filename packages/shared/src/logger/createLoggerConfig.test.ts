/*
 * Checks how the logger's settings are put together from defaults and a saved record, and how they
 * are stored. Storage is in memory, and a small object stands for the logger's tree.
 */
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { expect, test, vi } from 'vitest'
import { createLoggerConfig } from './createLoggerConfig'

const key = '$$XggdfcH4PctoovYwsbmx'
const scene = { mockBaseSceneMethod: true }
/**
 * Both levels are out of order on purpose. The scopeName is a text and no scene, so it must not
 * turn up among the flags.
 */
const loggerRoot = { swap: { scopeName: 'swap', scene10: scene, scene2: scene }, App: { page: scene } }

async function setUp({ saved }: { saved?: string } = {}) {
  const storage = createMemoryKeyValueStorage()
  // This has to come before createLoggerConfig, which starts reading as soon as it is called.
  if (saved !== undefined) await storage.setItem(key, saved)
  const reportFailure = vi.fn<(text: string) => void>()
  const config = createLoggerConfig({ storage, getLoggerRoot: () => loggerRoot, reportFailure })
  return { storage, reportFailure, config, record: await config.savedLoggerConfigAsync }
}

const defaults = {
  highlightDurationGt: '100',
  colorfulLog: true,
  enabled: { App: { page: false }, swap: { scene2: false, scene10: false } },
}

test('what was saved lies over the defaults, and a broken record is none', async () => {
  const { record } = await setUp()
  expect(record).toEqual(defaults)
  // The order needs checks of its own, as toEqual ignores it.
  expect(Object.keys(record.enabled)).toEqual(['App', 'swap'])
  expect(Object.keys(record.enabled.swap ?? {})).toEqual(['scene2', 'scene10'])

  // The field "later" is unknown to the defaults and must survive the merge.
  const saved = JSON.stringify({ colorfulLog: false, enabled: { App: { page: true } }, later: 1 })
  expect((await setUp({ saved })).record).toEqual({
    ...defaults,
    colorfulLog: false,
    enabled: { ...defaults.enabled, App: { page: true } },
    later: 1,
  })

  const broken = await setUp({ saved: '{' })
  expect(broken.record).toEqual(defaults)
  expect(broken.reportFailure).toHaveBeenCalledOnce()
})

test('of a burst only the last record is stored', async () => {
  const { config, storage, record } = await setUp()
  const setItem = vi.spyOn(storage, 'setItem')
  for (const highlightDurationGt of ['1', '2', '3']) {
    config.saveLoggerConfig({ ...defaults, highlightDurationGt })
  }
  // The record that was read earlier is updated in place, and only after storing, so the count
  // below is final by then.
  await vi.waitFor(() => expect(record.highlightDurationGt).toBe('3'))
  expect(setItem).toHaveBeenCalledOnce()
  expect(JSON.parse((await storage.getItem(key)) ?? '')).toEqual({ ...defaults, highlightDurationGt: '3' })
})
