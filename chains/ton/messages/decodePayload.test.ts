/*
 * Checks decodePayload in two ways: on payloads that this project encodes, which must come back
 * unchanged, and on fixed ones built differently. Whole results are compared, so an additional
 * field such as an unexpected comment fails as well. The line between a plain transfer and an
 * unknown action matters most.
 */
import { expect, it } from 'vitest'
import { encodeComment } from './comment'
import { decodePayload } from './decodePayload'
import { encodeJettonPayload } from './encodeJettonPayload'

const toAddress = 'UQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKT1Cz'
const responseAddress = 'UQAzWZa6nM5mJev91wGc7VCSfBoIsYRqKJpV78N8Add9-RKY'

// The last byte of a cell, the first of the next one, letters across the border, several cells.
it.each(['', 'a'.repeat(123), 'a'.repeat(124), 'я'.repeat(123), '🙂'.repeat(400)])(
  'reads a memo back whole, alone and with a jetton',
  (comment) => {
    // Four zero bytes precede the text, so 123 letters 'a' fill a cell of 127 bytes and 124 leave
    // one byte for the next. Each 'я' has 2 bytes, so the border after 123 bytes of text cuts the
    // 62nd in half. The 400 emoji make 1604 bytes, or 13 cells.
    const forwardPayload = encodeComment(comment)
    expect(decodePayload(forwardPayload)).toEqual({ type: 'ASSET_TRANSFER', comment })
    // Above 2^53, so a detour through a number would change its digits.
    const amount = '12345678901234567890'
    const transfer = { tokenAmount: amount, toAddress, responseAddress, forwardAmount: '1', forwardPayload }
    expect(decodePayload(encodeJettonPayload(transfer))).toEqual({
      type: 'ASSET_TRANSFER',
      jetton: { queryId: '0', toAddress, amount, forwardAmount: '1', responseAddress, comment },
    })
  },
)

it('sends jettons without a memo', () => {
  // The empty forward amount is encoded as zero and comes back as '0'.
  const payload = encodeJettonPayload({ tokenAmount: '5', toAddress, responseAddress, forwardAmount: '' })
  const jetton = { queryId: '0', toAddress, amount: '5', forwardAmount: '0', responseAddress }
  expect(decodePayload(payload)).toEqual({ type: 'ASSET_TRANSFER', jetton })
})

/**
 * Has no responseAddress: where the payload names none, the field must be absent.
 */
const jetton = { queryId: '9', toAddress, amount: '250', forwardAmount: '1' }
it.each([
  { what: 'nothing', payload: undefined, decoded: { type: 'ASSET_TRANSFER' } },
  {
    what: 'jettons with a memo in the same cell',
    payload:
      'te6cckEBAQEAOwAAcQ+KfqUAAAAAAAAACR+oAeX+Zuhj0vZhFoziaFekmIhOLXbsH/xw1/f66dCZiZSeBAQAAAAApMrc6XGKFUk=',
    decoded: { type: 'ASSET_TRANSFER', jetton: { ...jetton, comment: 'Rent' } },
  },
  {
    what: 'jettons with a memo behind a custom payload',
    payload:
      'te6cckEBAwEAQgACYQ+KfqUAAAAAAAAACR+oAeX+Zuhj0vZhFoziaFekmIhOLXbsH/xw1/f66dCZiZSeRAcBAgACBQAQAAAAAFJlbnSwKbmy',
    decoded: { type: 'ASSET_TRANSFER', jetton: { ...jetton, comment: 'Rent' } },
  },
  {
    what: 'jettons with an order to their recipient',
    payload:
      'te6cckEBAgEAXAABYQ+KfqUAAAAAAAAACR+oAeX+Zuhj0vZhFoziaFekmIhOLXbsH/xw1/f66dCZiZSeBAcBAEslk4VhgAZrMtdTmczEvX+64DOdqhJPg0EWMI1FE0q9+G+AOu+/MKJ8lDY=',
    decoded: { type: 'UNKNOWN', jetton },
  },
  {
    what: 'another operation',
    payload: 'te6cckEBAQEADgAAGF/MPRQAAAAAAAAAAApWQXE=',
    decoded: { type: 'UNKNOWN' },
  },
  { what: 'no cell', payload: 'Rent', decoded: { type: 'UNKNOWN' } },
])('reads what others write: $what', ({ payload, decoded }) => {
  // An order to the recipient makes the action unknown but keeps the jetton's details, while text
  // that isn't a bag of cells leaves nothing but the type.
  expect(decodePayload(payload)).toEqual(decoded)
})
