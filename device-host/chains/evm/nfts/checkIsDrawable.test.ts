import { expect, it } from 'vitest'
import { checkIsDrawable } from './checkIsDrawable'

const draw = (inner: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">${inner}</svg>`
const write = (drawing: string) => `data:image/svg+xml,${encodeURIComponent(drawing)}`
const path = '<path id="a0" d="M0 0h9v9H0z" fill="#a0a0a0"/>'

/** Each part repeats the one before it ten times. */
const repeat = (levels: number, use = (name: string) => `<use href="#${name}"/>`) =>
  draw(
    Array.from({ length: levels }, (_, at) => `<g id="a${at + 1}">${use(`a${at}`).repeat(10)}</g>`).join('') +
      path,
  )

it.each([
  ['a photo', 'data:image/png;base64,iVBORw0KGgo=', true],
  ['thousands of paths', write(draw(path.repeat(1500))), true],
  ['a drawing with a bare "%"', `data:image/svg+xml;utf8,${draw('<rect width="100%"/>')}`, true],
  ['a part that is repeated a hundred times', write(draw(path + '<use href="#a0"/>'.repeat(100))), true],
  ['parts that repeat others', write(repeat(5)), false],
  ['the same in base64', `data:image/svg+xml;base64,${Buffer.from(repeat(5)).toString('base64')}`, false],
  ['names in disguise', write(repeat(5, (name) => `<use href="&#35;${name}"/>`)), false],
  ['ends that are none', write(repeat(5, (name) => `<!-- </g> --><use x="/>" href='#${name}'/>`)), false],
  ['a part that repeats itself', write(draw('<g id="a"><use href="#a"/></g>')), false],
])('tells whether a page can show %s', (_case, picture, expected) => {
  expect(checkIsDrawable(picture)).toBe(expected)
})
