/*
 * Rebuilds a device's features from stored data of unknown shape: it walks the fields that the
 * message's description names and keeps a value where its runtime type fits.
 */
import { messages } from '../../protocol/messages/index'
import type { Features } from './Features'

const { $: _, ...fields } = messages.Features
const typesByKind: Partial<Record<string, string>> = { uint: 'number', bool: 'boolean' }

/**
 * An empty list fits, but one wrong item drops the whole field. Null fits no kind.
 */
const isOfKind = (value: unknown, kind: string): boolean =>
  kind.endsWith('[]')
    ? Array.isArray(value) && value.every((item) => isOfKind(item, kind.slice(0, -2)))
    : typeof value === (typesByKind[kind] ?? 'string')

/** What the app has stored of a device. Fields that are missing there may be null. */
export function readFeatures(stored: object | undefined): Features
export function readFeatures(stored: object = {}): object {
  return Object.fromEntries(
    Object.entries(fields).flatMap(([name, description]) => {
      const value: unknown = Reflect.get(stored, name)
      return isOfKind(value, description.split(' ')[1] ?? '') ? [[name, value]] : []
    }),
  )
}
