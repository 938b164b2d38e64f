import { useSettingsPersistAtom } from '@background/states/atoms'
import type { ThemeName } from '@components/index'
import { defaultColorScheme } from '@shared/constants/colorScheme'
import { useSystemColorScheme } from './useSystemColorScheme'

/** The theme to paint with. */
export function useThemeVariant(): ThemeName {
  const [{ theme }] = useSettingsPersistAtom()
  const system = useSystemColorScheme()
  if (theme !== 'system') return theme
  return system === 'dark' || system === 'light' ? system : defaultColorScheme
}
