/** An object on which every property and call returns another one like it. Its calls can also be awaited. */
export const noopProxy = (promise?: Promise<object>): object =>
  new Proxy(function () {}, {
    get(target, key) {
      if (Object.hasOwn(target, key)) return Reflect.get(target, key);
      if (key === 'then' || key === 'catch' || key === 'finally') return promise?.[key].bind(promise);
      if (key === Symbol.toPrimitive) return () => 0;
      if (key === Symbol.iterator) return () => [].values();
      return typeof key === 'symbol' ? undefined : noopProxy();
    },
    apply: () => noopProxy(Promise.resolve(noopProxy())),
    construct: () => noopProxy(),
  });
