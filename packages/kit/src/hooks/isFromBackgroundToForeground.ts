/*
 * True only for the direct step; a state in between makes it false.
 */
import type { AppStateName } from '@platform/ports/appState'

export const isFromBackgroundToForeground = (previous: AppStateName, next: AppStateName): boolean =>
  previous === 'background' && next === 'active'
