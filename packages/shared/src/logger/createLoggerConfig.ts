import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type { AppStorage } from '@shared/storage/buildAppStorageFactory'

type LoggerConfig = {
  highlightDurationGt: string
  colorfulLog: boolean
  /** By the names that scopes and scenes have on the logger. */
  enabled: Record<string, Record<string, boolean>>
}

const storageKey = '$$XggdfcH4PctoovYwsbmx'
const saveDelay = 300

/** "scene2" stands before "scene10". Names of code need no browser's collation, which would hold the start up. */
const orderOf = (name: string) => name.toLowerCase().replaceAll(/\d+/g, (digits) => digits.padStart(9, '0'))
const sortedEntries = (value: object) =>
  Object.entries(value).toSorted(([a], [b]) => (orderOf(a) < orderOf(b) ? -1 : 1))

const isScene = (value: unknown) =>
  typeof value === 'object' && value !== null && 'mockBaseSceneMethod' in value && !!value.mockBaseSceneMethod

function buildDefaults(loggerRoot: object): LoggerConfig {
  const enabled = sortedEntries(loggerRoot).map(([scopeName, scope]) => {
    const scenes = sortedEntries(scope).filter(([, value]) => isScene(value))
    return [scopeName, Object.fromEntries(scenes.map(([sceneName]) => [sceneName, false]))]
  })
  return { highlightDurationGt: '100', colorfulLog: true, enabled: Object.fromEntries(enabled) }
}

const entriesOf = (value: unknown) => Object.entries(readFields(value))

/** What was saved wins; scopes and scenes added since then have their default. */
function mergeSaved({ defaults, saved }: { defaults: LoggerConfig; saved: unknown }): LoggerConfig {
  if (!isPlainObject(saved)) return defaults
  const { highlightDurationGt, colorfulLog } = saved
  const enabled = { ...defaults.enabled }
  for (const [scopeName, scenes] of entriesOf(saved.enabled)) {
    const flags = entriesOf(scenes).map(([sceneName, flag]) => [sceneName, Boolean(flag)])
    enabled[scopeName] = { ...enabled[scopeName], ...Object.fromEntries(flags) }
  }
  return {
    ...saved,
    highlightDurationGt:
      typeof highlightDurationGt === 'string' ? highlightDurationGt : defaults.highlightDurationGt,
    colorfulLog: typeof colorfulLog === 'boolean' ? colorfulLog : defaults.colorfulLog,
    enabled,
  }
}

/** How logs are to be shown and filtered. Log lines wait only until this was read. */
export function createLoggerConfig({
  storage,
  getLoggerRoot,
  reportFailure,
}: {
  storage: Pick<AppStorage, 'getItem' | 'setItem'>
  getLoggerRoot: () => object | undefined
  reportFailure: (text: string) => void
}) {
  let reading: Promise<LoggerConfig> | undefined
  let saving: ReturnType<typeof setTimeout> | undefined

  const buildLoggerConfig = () => buildDefaults(getLoggerRoot() ?? {})

  const read = async () => {
    try {
      const text = await storage.getItem(storageKey)
      return mergeSaved({ defaults: buildLoggerConfig(), saved: text ? JSON.parse(text) : undefined })
    } catch (error) {
      reportFailure(`The logger's settings can't be read: ${String(error)}`)
      return buildLoggerConfig()
    }
  }

  const getSavedLoggerConfig = () => (reading ??= read())

  const store = async (config: LoggerConfig) => {
    try {
      await storage.setItem(storageKey, JSON.stringify(config))
      if (reading) Object.assign(await reading, config)
    } catch (error) {
      reportFailure(`The logger's settings can't be saved: ${String(error)}`)
    }
  }

  return {
    buildLoggerConfig,
    getSavedLoggerConfig,
    /** Of several calls in a row only the last is stored. */
    saveLoggerConfig(config: LoggerConfig): void {
      clearTimeout(saving)
      saving = setTimeout(() => void store(config), saveDelay)
    },
    savedLoggerConfigAsync: getSavedLoggerConfig(),
  }
}
