/*
 * Checks what a site gives for a new collection or token and brings it into one shape. Readers for
 * one value throw when it doesn't fit, and the exported functions run them inside readOrRefuse. A
 * token has the fields of a collection as well, so readToken starts from readCollection and then
 * adds its own, some under another name.
 */
import { readFields } from '@shared/helpers/readFields'
import { readOrRefuse } from '../readOrRefuse'

/**
 * An empty text is accepted. Just a value of another type counts as missing.
 */
const readText = (value: unknown): string => {
  if (typeof value === 'string') return value
  throw new Error('A text is missing')
}
/**
 * Goes by the written form, so 5, "5" and 5n all give 5n, while -1, 1.5 and an empty text are
 * refused.
 */
const readCount = (value: unknown): bigint => {
  if (/^\d+$/.test(String(value))) return BigInt(String(value))
  throw new Error('A number can’t be read')
}
/**
 * Null and undefined both become undefined. A 0 is a value and goes to the reader.
 */
const readOptional = <Value>(value: unknown, read: (value: unknown) => Value): Value | undefined =>
  value == null ? undefined : read(value)
const readTexts = (value: unknown): string[] => {
  if (Array.isArray(value)) return value.map(readText)
  throw new Error('A list is missing')
}

export const readCollection = (given: unknown) =>
  readOrRefuse(() => {
    const { name, description, uri } = readFields(given)
    return { name: readText(name), description: readText(description), uri: readText(uri) }
  })

/** What is left out gets the usual value. */
export const readToken = (given: unknown) =>
  readOrRefuse(() => {
    const fields = readFields(given)
    // Checked as a whole number first, then turned from a bigint into a number.
    const readShare = (value: unknown) => readOptional(value, (share) => Number(readCount(share)))
    return {
      ...readCollection(given),
      collectionName: readText(fields.collectionName),
      supply: readCount(fields.supply),
      maximum: readOptional(fields.max, readCount),
      royaltyPayee: readOptional(fields.royalty_payee_address, readText),
      royaltyPointsDenominator: readShare(fields.royalty_points_denominator),
      royaltyPointsNumerator: readShare(fields.royalty_points_numerator),
      propertyKeys: readOptional(fields.property_keys, readTexts),
      propertyValues: readOptional(fields.property_values, readTexts),
      propertyTypes: readOptional(fields.property_types, readTexts),
    }
  })
