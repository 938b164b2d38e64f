/*
 * Brings a path into one form with a single leading slash, and throws for the root and for any
 * "..".
 */
import { FileError } from '../ports/FileError'

/** "file:///cache//logs/" and "/cache/logs" name the same folder. */
export function normalisePath(path: string): string {
  const parts = path
    .replace(/^file:\/\//, '')
    .split('/')
    .filter((part) => part && part !== '.')
  if (parts.length === 0 || parts.includes('..')) throw new FileError({ reason: 'invalid path', path })
  return `/${parts.join('/')}`
}
