import { parse, TYPE, type MessageFormatElement } from '@formatjs/icu-messageformat-parser'
import { expect, test } from 'vitest'
import { en } from './en'

type Texts = Record<string, string>

const translations = import.meta.glob<Texts>('./translations/*.json', { eager: true, import: 'default' })

function valueNames(elements: MessageFormatElement[]): string[] {
  return elements.flatMap((element) => {
    if (element.type === TYPE.literal || element.type === TYPE.pound) return []
    if (element.type === TYPE.tag) return [element.value, ...valueNames(element.children)]
    if (element.type !== TYPE.plural && element.type !== TYPE.select) return [element.value]
    return [element.value, ...Object.values(element.options).flatMap((option) => valueNames(option.value))]
  })
}

const valuesOf = (text: string) => [...new Set(valueNames(parse(text)))].sort()

test('every English text can be formatted', () => {
  const broken = Object.entries(en).filter(([, text]) => {
    try {
      return text.trim() === '' || parse(text).length === 0
    } catch {
      return true
    }
  })
  expect(broken).toEqual([])
})

test('translations are of known texts and take the same values', () => {
  const english: Texts = en
  for (const [file, texts] of Object.entries(translations)) {
    for (const [id, text] of Object.entries(texts)) {
      expect(english, file).toHaveProperty([id])
      expect(valuesOf(text), `${file} ${id}`).toEqual(valuesOf(english[id]))
    }
  }
})
