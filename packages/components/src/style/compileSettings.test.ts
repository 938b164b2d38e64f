/*
 * Checks the CSS text that settings turn into, the order of the rules, and that tokens of the
 * wrong kind fail the type check. The first two tests go through one small helper; the last
 * compiles no settings, since its cases are meant for the type checker.
 */
import { expect, test } from 'vitest'
import { compileSettings } from './compileSettings'
import type { BoxSettings, TextSettings } from './settings'

/**
 * With an empty `base`, the first rule holds nothing but what the settings write.
 */
const compile = (settings: BoxSettings | TextSettings) =>
  compileSettings({ className: 'x', base: '', settings })

test.each<[BoxSettings | TextSettings, string]>([
  [
    { p: '$4', mx: '$-2.5', gap: '$px', width: 12 },
    'padding:16px;margin-left:-10px;margin-right:-10px;gap:1px;width:12px;',
  ],
  [
    { bg: '$bgApp', borderRadius: '$full', zIndex: 2 },
    'background-color:var(--bgApp);border-radius:9999px;z-index:2;',
  ],
  [{ px: '$1', p: '$2' }, 'padding-left:4px;padding-right:4px;padding:8px;'],
  [
    { size: '$headingXl', fontWeight: 400 },
    'font-size:20px;line-height:28px;font-weight:600;letter-spacing:-0.3px;font-weight:400;',
  ],
  [{ bg: '#fff;}body{display:none' }, ''],
])('%o', (settings, declarations) => {
  // Declarations follow the order of the settings, so `p` after `px` wins; a refused colour still
  // leaves the empty rule `.x{}`.
  expect(compile(settings)).toEqual([`.x{${declarations}}`])
})

test('what depends on the window comes after the plain look, the widest last, and states come after that', () => {
  const rules = compile({
    pressStyle: { opacity: 0.5 },
    $gtLg: { p: '$5' },
    $gtMd: { p: '$4' },
    $md: { p: '$2' },
    p: '$1',
  })
  expect(rules.map((rule) => /(padding|opacity):[^;]+/.exec(rule)?.[0])).toEqual([
    'padding:4px',
    'padding:8px',
    'padding:16px',
    'padding:20px',
    'opacity:0.5',
  ])
})

test('a token of another kind is a type error', () => {
  const wrong: BoxSettings[] = [
    // @ts-expect-error: no such colour
    { bg: '$bgNowhere' },
    // @ts-expect-error: a colour is no space
    { p: '$bgApp' },
    // @ts-expect-error: no such step
    { p: '$4.3' },
    // @ts-expect-error: also in the settings for a state
    { hoverStyle: { bg: '$4' } },
  ]
  expect(wrong).toHaveLength(4)
})
