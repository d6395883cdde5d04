import { comingPage } from '../../core/design/components/coming-page';
import { lazyScreen } from '../../core/router/lazy-screen';

export const helpRoutes = {
  '/about': comingPage('About Velunkora', 'Tentang Velunkora'),
  '/roadmap': comingPage('Roadmap', 'Peta jalan'),
  '/legal/privacy': comingPage('Privacy', 'Privasi'),
  '/legal/terms': comingPage('Terms', 'Ketentuan'),
  '/legal/refund': comingPage('Refunds', 'Pengembalian dana'),
  '/help': lazyScreen(async () => (await import('./topics/help-home-page')).HelpHomePage),
  '/help/faq': lazyScreen(async () => (await import('./reference/help-faq-page')).HelpFaqPage),
  '/help/glossary': lazyScreen(
    async () => (await import('./reference/help-glossary-page')).HelpGlossaryPage,
  ),
  '/help/handbook': lazyScreen(
    async () => (await import('./reference/handbook-hub-page')).HandbookHubPage,
  ),
  '/help/whats-new': lazyScreen(async () => (await import('./news/whats-new-page')).WhatsNewPage),
  '/help/:category': lazyScreen(
    async () => (await import('./topics/help-category-page')).HelpCategoryPage,
  ),
  '/help/:category/:slug': lazyScreen(
    async () => (await import('./article/help-article-page')).HelpArticlePage,
  ),
};
