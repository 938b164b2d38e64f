import type { ImageLogFn } from './ImageLogFn'

/** As the image component takes it. Pictures packaged with the app are texts here, so a number names none. */
type RequiredImageSource = string | number | { uri?: string } | null | undefined

export function getUriFromRequiredImageSource(
  source: RequiredImageSource,
  logFn?: ImageLogFn,
): string | undefined {
  const isObject = typeof source === 'object' && source !== null
  logFn?.(
    'ImageSource type',
    `isString=${typeof source === 'string'}`,
    `isArray=${Array.isArray(source)}`,
    `isNumber=${typeof source === 'number'}`,
    `isNil=${source == null}`,
    `isObject=${isObject && Object.keys(source).join(',')}`,
  )
  if (typeof source === 'string') {
    logFn?.('ImageSource is string', source)
    return source
  }
  if (isObject) {
    logFn?.('(native) ImageSource resolved to local uri', source.uri)
    return source.uri
  }
  if (source == null) logFn?.('ImageSource source.uri', '')
  return undefined
}
