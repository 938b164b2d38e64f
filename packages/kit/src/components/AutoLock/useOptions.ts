/*
 * Builds the auto-lock choices for ListItemSelect from a fixed table of durations and message ids.
 * While cloud sync is on, or the caller asks for the same limits, the times that
 * isAutoLockValueNotAllowed refuses stay in the list, but disabled and with the reason as their
 * subtitle.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { ELockDuration } from '@shared/enums/lockDuration'
import { ETranslations } from '@shared/locale/ETranslations'
import { useVudadCloudSyncPersistAtom } from '@background/states/atoms'
import { isAutoLockValueNotAllowed } from './isAutoLockValueNotAllowed'
import type { SelectOption } from './ListItemSelect'

/**
 * The order here is the order on screen. Titles are kept as message ids because the text depends
 * on the locale at render time.
 */
const durations = [
  { value: ELockDuration.Always, id: ETranslations.global_always },
  { value: ELockDuration.Minute, id: ETranslations.settings_if_away_for_1_min },
  { value: ELockDuration.Minute5, id: ETranslations.settings_if_away_for_5_mins },
  { value: ELockDuration.Minute30, id: ETranslations.settings_if_away_for_30_mins },
  { value: ELockDuration.Hour, id: ETranslations.settings_if_away_for_1_hr },
  { value: ELockDuration.Hour2, id: ETranslations.settings_if_away_for_2_hrs },
  { value: ELockDuration.Hour4, id: ETranslations.settings_if_away_for_4_hrs },
  { value: ELockDuration.Never, id: ETranslations.global_never },
]

type AutoLockOptions = {
  /** As if cloud sync were on, for those who are about to turn it on. */
  disableCloudSyncDisallowedOptions?: boolean
}

/** The times after which the app may lock itself. */
export function useOptions({
  disableCloudSyncDisallowedOptions = false,
}: AutoLockOptions = {}): readonly SelectOption<ELockDuration>[] {
  const intl = useIntl()
  const [{ isCloudSyncEnabled }] = useVudadCloudSyncPersistAtom()
  // Either one is enough: passing false doesn't lift the limits while sync is on.
  const isRestricted = disableCloudSyncDisallowedOptions || isCloudSyncEnabled
  // The refused times are held as numbers, hence the conversion before the check. Where the
  // condition is false, the spread adds no keys, so subtitle and disabled are simply absent.
  return useMemo(
    () =>
      durations.map(({ value, id }) => ({
        value,
        title: intl.formatMessage({ id }),
        ...(isRestricted &&
          isAutoLockValueNotAllowed(Number(value)) && {
            subtitle: intl.formatMessage({ id: ETranslations.vudad_auto_lock_description }),
            disabled: true,
          }),
      })),
    [intl, isRestricted],
  )
}
