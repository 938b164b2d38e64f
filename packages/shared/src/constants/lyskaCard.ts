/** How the text on a backup card ends: mark, version of its form, language of its words. */
export const LyskaFlag = { TAG: 'ffff', VERSION: '01', LANGUAGE: '00' } as const
