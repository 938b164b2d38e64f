/*
 * Joins the package's version with two build settings, which become empty texts when they aren't
 * set.
 */
import { version } from '../../package.json'
import type { AppBuild } from '../ports/device'

const textOf = (setting: unknown) => (typeof setting === 'string' ? setting : '')

export const appBuild: AppBuild = {
  version,
  buildNumber: textOf(import.meta.env.VITE_BUILD_NUMBER),
  commitHash: textOf(import.meta.env.VITE_COMMIT_HASH),
}
