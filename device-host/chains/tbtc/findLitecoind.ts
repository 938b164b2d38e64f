/*
 * Returns the first litecoind along the folders of PATH, or undefined without one.
 */
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

export const findLitecoind = (): string | undefined =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, 'litecoind'))
    .find((file) => existsSync(file))
