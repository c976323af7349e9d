/** Lets work that nobody awaits, such as a write to the device, come to its end. */
export const settle = () => new Promise((resolve) => setTimeout(resolve));
