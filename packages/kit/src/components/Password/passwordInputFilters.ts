/** What passwords can't hold: everything but the printable characters of ASCII, which each keyboard has. */
export const PasswordRegex = /[^ -~]/gm

/** What passcodes can't hold. */
export const PassCodeRegex = /[^0-9]/gm
