/*
 * What helps where the page would stay blank. Written so that engines too old for the application can read
 * it: in one of them it says what to do.
 */
(function () {
  var oldest = Number(document.currentScript.dataset.oldest);
  var engine = /Chrom(?:e|ium)\/(\d+)/.exec(navigator.userAgent);
  var findsParts = HTMLScriptElement.supports && HTMLScriptElement.supports('importmap');
  if (engine ? Number(engine[1]) >= oldest : findsParts) return;

  var texts = window.phone
    ? {
        en: '“Android System WebView” on this phone is too old for Velunkora. Update it and Chrome in the Play Store, then open Velunkora again.',
        id: '“Android System WebView” di ponsel ini masih versi lama, jadi Velunkora tidak bisa dibuka. Perbarui aplikasi itu dan Chrome di Play Store, lalu buka Velunkora lagi.',
      }
    : {
        en: 'This browser is too old for Velunkora. Update it, then open this page again.',
        id: 'Browser ini masih versi lama, jadi Velunkora tidak bisa dibuka. Perbarui dulu, lalu buka halaman ini lagi.',
      };
  var language = /^i[dn]\b/i.test(navigator.language) ? 'id' : 'en';
  var place = document.querySelector('#root');
  place.id = ''; // the application would begin there
  place.lang = language;
  place.style.cssText =
    'max-width: 32em; margin: auto; padding: 64px 24px; font: 18px/1.6 sans-serif';
  place.textContent = texts[language];
})();

/* A browser asks for no part of the application twice: after a cut line the page would stay blank. */
(function () {
  if (!document.querySelector('#root')) return; /* An engine that is too old stays so. */
  var application = document.querySelector('script[type=module]');
  /* Where loading anew has not helped, the fault may last: it must not cost all the data of a phone. */
  var pause = performance.navigation.type === 1 ? 15000 : 2000;
  application.addEventListener('error', function tryAgain() {
    setTimeout(function () {
      fetch(application.src).then(function (answer) {
        /* What is not there any more belongs to an old page: the next one asks for its own. */
        if (answer.ok || answer.status === 404) location.reload();
        else tryAgain();
      }, tryAgain);
    }, pause);
  });
})();

/*
 * What cannot start may be mended in the next version. That one else waits until all pages are closed, and
 * to load this one anew would bring the same.
 */
(function () {
  var workers = navigator.serviceWorker;
  if (window.phone || !workers) return;
  var hasGivenUp = false;
  var registration;
  function isStuck() {
    return hasGivenUp || !document.querySelector('#root > :not(.stand-in)');
  }
  function begin() {
    if (registration.waiting && isStuck()) registration.waiting.postMessage('update');
  }
  function follow() {
    if (registration.installing) registration.installing.addEventListener('statechange', begin);
  }
  function reload() {
    if (isStuck()) location.reload();
  }
  function lookForNext() {
    if (!isStuck()) return;
    workers.addEventListener('controllerchange', reload);
    workers
      .getRegistration()
      .then(function (found) {
        if (!found) return;
        registration = found;
        registration.addEventListener('updatefound', follow);
        follow();
        begin();
        return registration.update();
      })
      .catch(function () {}); /* without a connection there is none */
  }
  addEventListener('error', lookForNext, true);
  addEventListener('unhandledrejection', lookForNext);
  addEventListener('givenup', function () {
    hasGivenUp = true;
    lookForNext();
  });
})();

/*
 * On a slow line the first visit shows nothing for seconds: then the name stands there, until the application
 * takes its place. Who comes back has the files, and the phone's application brings them.
 */
(function () {
  var workers = navigator.serviceWorker;
  if (window.phone || !workers || workers.controller) return;
  setTimeout(function () {
    var place = document.querySelector('#root');
    if (!place || place.firstChild) return;
    var isDark = matchMedia('(prefers-color-scheme: dark)').matches;
    var look = document.documentElement.style; // the application sets the same names
    look.setProperty('--canvas', isDark ? '#0e0f0d' : '#f9faf9');
    look.setProperty('--accent', isDark ? '#69b69e' : '#20735e');
    var name = document.createElement('p');
    name.className = 'stand-in';
    name.textContent = 'Velunkora';
    place.appendChild(name).animate({ opacity: [0, 1] }, 600);
  }, 2500 - performance.now());
})();
