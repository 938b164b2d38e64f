import { createContext, use } from 'react'
import type { SettingsSectionConfig } from './SettingsSectionConfig'

type Config = { settingsConfig: readonly SettingsSectionConfig[] }

/** Hands the sections to pages that stand beside each other. */
export const ConfigContext = createContext<Config>({ settingsConfig: [] })

export const useConfigContext = (): Config => use(ConfigContext)
