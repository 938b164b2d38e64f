/*
 * Checks that collecting ends for each kind of list, without duplicates.
 */
import { expect, it } from 'vitest'
import { collectPages } from './collectPages'

type Page = { items: string[]; next?: number }

// In the first case 'x' comes three times but keeps its first place; in the last, page 3 is empty,
// so nothing new ends it.
it.each<[string, (page: number) => Page, string]>([
  ['ends', (page) => ({ items: [`${page}`, 'x'], next: page < 3 ? page + 1 : undefined }), '1x23'],
  ['gives the first page again and again', () => ({ items: ['a', 'b'], next: 2 }), 'ab'],
  ['promises more without an end', (page) => ({ items: page < 3 ? [`${page}`] : [], next: page + 1 }), '12'],
])('collects a list that %s', async (_name, answer, all) => {
  const fetchPage = async (page = 1) => answer(page)
  expect((await collectPages({ fetchPage, keyOf: (item) => item })).join('')).toBe(all)
})
