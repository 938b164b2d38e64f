/** What the user is told of a fee before paying it: it is far above the usual, or nobody could compare it. */
export type FeeDoubt = 'high' | 'unchecked'
