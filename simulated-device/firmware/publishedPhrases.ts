/** Everybody knows these, so nobody keeps money there. The device takes no others. */
export const publishedPhrases = {
  'abandon … about': `${'abandon '.repeat(11)}about`,
  'legal … yellow': 'legal winner thank year wave sausage worth useful legal winner thank yellow',
  'letter … above': 'letter advice cage absurd amount doctor acoustic avoid letter advice cage above',
  'test … junk': `${'test '.repeat(11)}junk`,
  'gravity … fog':
    'gravity machine north sort system female filter attitude volume fold club stay feature office ecology stable narrow fog',
  'abandon … art': `${'abandon '.repeat(23)}art`,
} as const

export type PhraseName = keyof typeof publishedPhrases

/**
 * Object.hasOwn looks at own keys only, so 'toString' is no phrase name, though the object
 * inherits it.
 */
export const isPhraseName = (name: string): name is PhraseName => Object.hasOwn(publishedPhrases, name)

/**
 * Object.keys gives plain strings, which the filter narrows to PhraseName without a cast. They
 * keep the order of the object, from 'abandon … about' to 'abandon … art'.
 */
export const phraseNames: readonly PhraseName[] = Object.keys(publishedPhrases).filter(isPhraseName)
