import { useMemo } from 'react'
import type { TextMatch } from '@components/index'
import { buildFuse } from '@shared/helpers/buildFuse'
import type { SettingsRow, SettingsSectionConfig } from '../sections/SettingsSectionConfig'

type FoundRow = { row: SettingsRow; titleMatch?: TextMatch }

/** The rows whose titles fit the text, best first. */
export function useFoundRows({
  searchKey,
  settingsConfig,
}: {
  searchKey: string
  settingsConfig: readonly SettingsSectionConfig[]
}): readonly FoundRow[] {
  const fuse = useMemo(
    () =>
      buildFuse(
        settingsConfig.flatMap(({ rows }) => rows),
        { keys: ['title'] },
      ),
    [settingsConfig],
  )
  return useMemo(
    () => fuse.search(searchKey.trim()).map(({ item, matches }) => ({ row: item, titleMatch: matches?.[0] })),
    [fuse, searchKey],
  )
}
