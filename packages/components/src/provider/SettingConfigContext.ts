import { createContext, use, type ComponentType } from 'react'
import type { SizableTextProps } from '../primitives/SizableText'
import type { ThemeName } from '../style/colorTokens'

export type HyperlinkTextProps = Omit<SizableTextProps, 'children'> & {
  translationId?: string
  defaultMessage?: string
  underlineTextProps?: SizableTextProps
}

export type SettingConfig = {
  theme: ThemeName
  /** Shows a text of the app with its links working. */
  HyperlinkText: ComponentType<HyperlinkTextProps>
}

export const SettingConfigContext = createContext<SettingConfig | undefined>(undefined)

/** What the app hands the kit. */
export function useSettingConfig(): SettingConfig {
  const config = use(SettingConfigContext)
  if (!config) throw new Error('useSettingConfig needs a ConfigProvider above')
  return config
}
