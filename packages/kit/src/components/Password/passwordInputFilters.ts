/** What passcodes can't hold. */
export const PassCodeRegex = /[^0-9]/gm
